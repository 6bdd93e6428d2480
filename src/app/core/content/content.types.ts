import type { Document } from '@contentful/rich-text-types';

export type RichText = Document;

/** A document that may be missing: then it is an empty record. */
export type OptionalRichText = Partial<RichText>;

export interface ContentAsset {
  sys: { id: string; type: 'Asset' };
  fields?: {
    title?: string;
    file?: { url?: string; details?: { image?: { width: number; height: number } } };
  };
}

export interface ContentEntry<Fields = Record<string, unknown>> {
  sys: { id: string; type: 'Entry' };
  fields: Fields;
}

/** An answer of the content service. */
export interface ContentCollection<Fields = Record<string, unknown>> {
  items: ContentEntry<Fields>[];
  includes?: { Entry?: ContentEntry[]; Asset?: ContentAsset[] };
}

export interface RemoteAppVersion {
  disabled: boolean;
  disabledMessage: RichText;
  minVersion: string;
  minVersionMessage: RichText;
  infoVersion: string;
  infoVersionMessage: RichText;
}

export interface TermsOfUseContent {
  version: string | undefined;
  content: OptionalRichText;
  privacyPolicyContent: OptionalRichText;
  assets: ContentAsset[] | null;
}

export interface GeneralContent {
  id: string;
  key: string;
  category: string;
  order: number;
  title: string;
  content: OptionalRichText;
  assets: ContentAsset[] | null;
}

export interface HausmittelFields {
  titel?: string;
  synonyme?: string[];
  bild?: ContentAsset;
  benoetigtes_material?: OptionalRichText;
  anwendung?: OptionalRichText;
  wirkung?: OptionalRichText;
  /** Begins with the complaints, separated by commas. */
  wirkt_gegen?: OptionalRichText;
}

/** A home remedy with all that its texts link to. */
export interface HausmittelEntry {
  id: string | undefined;
  fields: HausmittelFields | undefined;
  assets: ContentAsset[] | null;
  entries: ContentEntry[] | null;
}

/** A home remedy as lists and the search show it. */
export interface HausmittelSearchEntry {
  id: string;
  titel: string;
  synonyme: string[];
  wirkt_gegen: string[];
  imageUrl: string | undefined;
}
