import { assetImageUrl, richTextPlainText } from '@vylo/core/content/content-helpers';
import type {
  ContentAsset,
  ContentEntry,
  OptionalRichText,
  RichText,
} from '@vylo/core/content/content.types';
import { logger } from '@vylo/core/logger/logger';
import { type Insurer, InsurerCluster, OSTREL_ID } from '@vylo/profile/public/insurer-registry';
import {
  type ChronicGuideExperiment,
  type ChronicGuidePage,
  type ChronicGuideServiceEntry,
  type ChronicGuideServiceList,
  type ServiceIntroPage,
  chronicDiseaseInfo,
} from './chronic-guide-page';

/** How editors write the guide, and what the app makes of it. */

interface Links {
  externalLink?: string;
  internalLink?: string;
}
type ServiceFields = Links & { heading?: string; body?: string; tessanLabel?: boolean; icon?: ContentAsset };
type ExperimentFields = Links & { heading?: string; body?: OptionalRichText; buttonText?: string };

export interface ChronicGuideFields {
  slug: string;
  heading1: string;
  disease?: string;
  trackingGroupId?: number;
  trackingGroupIdEnd?: number;
  insurer?: ContentEntry<{ name: string }>[];
  intro?: OptionalRichText;
  accordionTitle?: string;
  accordionText?: OptionalRichText;
  feedbackTitle?: string;
  feedback?: ContentEntry<ExperimentFields>;
  body?: RichText;
}

export interface ServiceIntroFields {
  slug: string;
  title?: string;
  body?: OptionalRichText;
  disclaimer?: string;
  icon?: string;
  primaryButtonText?: string;
  primaryButtonLink?: string;
  secondaryButtonText?: string;
  secondaryButtonLink?: string;
}

const EVERYBODY = 'All';
/** The tracking group that sees everything. */
const ALL_GROUPS = -1;

export function chronicGuideInsurerGroup(insurer: Insurer | undefined): string | undefined {
  if (!insurer) return undefined;
  if (insurer.cluster === InsurerCluster.TESSAN) return 'Tessan';
  if (insurer.cluster !== InsurerCluster.DUROMEL) return 'Non-partner insurers';
  return insurer.id === OSTREL_ID ? 'Ostrel' : 'Duromel';
}

export function isForUser(
  { insurer: groups = [], trackingGroupId: start = NaN, trackingGroupIdEnd: end = NaN }: ChronicGuideFields,
  insurer: Insurer | undefined,
  trackingGroupId = NaN,
): boolean {
  const group = chronicGuideInsurerGroup(insurer);
  const isForInsurer = groups
    .filter(isPublished)
    .some(({ fields: { name } }) => name === EVERYBODY || name === group);
  const isInRange = start <= trackingGroupId && trackingGroupId <= end;
  return isForInsurer && (trackingGroupId === ALL_GROUPS || isInRange);
}

export const toChronicGuidePage = ({ sys, fields }: ContentEntry<ChronicGuideFields>): ChronicGuidePage => ({
  id: sys.id,
  slug: fields.slug,
  title: fields.heading1,
  disease: isDisease(fields.disease) ? chronicDiseaseInfo[fields.disease] : undefined,
  intro: fields.intro,
  accordionTitle: fields.accordionTitle,
  accordionText: fields.accordionText,
  serviceLists: fields.body ? toServiceLists(fields.body) : [],
  experimentTitle: fields.feedbackTitle,
  experiment: isPublished(fields.feedback) ? toExperiment(fields.feedback) : undefined,
});

const isDisease = (name: string | undefined): name is keyof typeof chronicDiseaseInfo =>
  name !== undefined && Object.hasOwn(chronicDiseaseInfo, name);

/** What editors have withdrawn leaves a link that leads nowhere. */
const isPublished = <Fields>(entry: ContentEntry<Fields> | undefined): entry is ContentEntry<Fields> =>
  Boolean(entry?.fields);

/** A heading begins a new group. */
function toServiceLists({ content }: RichText): ChronicGuideServiceList[] {
  let group: ChronicGuideServiceList = { services: [] };
  const groups = [group];
  for (const node of content) {
    if (node.nodeType === 'heading-3') {
      group = { heading: richTextPlainText(node), services: [] };
      groups.push(group);
    } else if (node.nodeType === 'embedded-entry-block') {
      const service = node.data['target'] as ContentEntry<ServiceFields>;
      if (isPublished(service)) group.services.push(toService(service));
    } else logger.debug(`Unexpected node type: ${node.nodeType}`);
  }
  return groups.filter(({ heading, services }) => heading !== undefined || services.length > 0);
}

const toService = ({ sys, fields }: ContentEntry<ServiceFields>): ChronicGuideServiceEntry => ({
  id: sys.id,
  title: fields.heading,
  description: fields.body,
  externalLink: fields.externalLink,
  internalLink: fields.internalLink,
  tessanLabel: Boolean(fields.tessanLabel),
  imageUrl: assetImageUrl(fields.icon),
});

const toExperiment = ({ sys, fields }: ContentEntry<ExperimentFields>): ChronicGuideExperiment => ({
  id: sys.id,
  title: fields.heading,
  description: fields.body,
  buttonText: fields.buttonText,
  externalLink: fields.externalLink,
  internalLink: fields.internalLink,
});

export const toServiceIntroPage = ({ sys, fields }: ContentEntry<ServiceIntroFields>): ServiceIntroPage => ({
  id: sys.id,
  slug: fields.slug,
  title: fields.title,
  body: fields.body,
  providedBy: fields.disclaimer,
  icon: fields.icon,
  primaryButton: toButton(fields.primaryButtonText, fields.primaryButtonLink),
  secondaryButton: toButton(fields.secondaryButtonText, fields.secondaryButtonLink),
});

const toButton = (text?: string, link?: string) => (text && link ? { text, link } : undefined);
