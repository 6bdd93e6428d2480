import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import { APP_STATUS_ENTRY_ID, CmsContentType, CmsLocale, type GeneralContentKey } from './cms';
import { ContentClient } from './content-client';
import { assetImageUrl, richTextPlainText } from './content-helpers';
import type {
  ContentCollection,
  ContentEntry,
  GeneralContent,
  HausmittelEntry,
  HausmittelFields,
  HausmittelSearchEntry,
  RemoteAppVersion,
  RichText,
  TermsOfUseContent,
} from './content.types';

type GeneralContentFields = Omit<GeneralContent, 'id' | 'content' | 'assets'> & { content?: RichText };

/** The questions to the content service that several areas ask. Each gives one answer. */
@Injectable({ providedIn: 'root' })
export class ContentfulService {
  private readonly client = inject(ContentClient);

  /** For features with content types of their own. */
  getClient(): ContentClient {
    return this.client;
  }

  getHausmittel(id: string, locale: CmsLocale = CmsLocale.de): Observable<HausmittelEntry> {
    return this.client
      .getEntries<HausmittelFields>({ content_type: CmsContentType.HAUSMITTEL, 'sys.id': id, locale })
      .pipe(
        map(({ items: [remedy], includes }) => ({
          id: remedy?.sys.id,
          fields: remedy?.fields,
          assets: includes?.Asset ?? null,
          entries: includes?.Entry ?? null,
        })),
      );
  }

  getHausmittelSearchEntries(
    locale: CmsLocale = CmsLocale.de,
    search = '',
    limit = 1000,
  ): Observable<HausmittelSearchEntry[]> {
    return this.client
      .getEntries<HausmittelFields>({
        content_type: CmsContentType.HAUSMITTEL,
        select: 'sys.id,fields.titel,fields.synonyme,fields.wirkt_gegen,fields.bild',
        order: 'fields.titel',
        limit,
        locale,
        ...(search && { 'fields.synonyme[match]': search }),
      })
      .pipe(map(({ items }) => items.map(toSearchEntry)));
  }

  /** The newest version; its documents only when `full`. */
  getTermsOfUse(full = false, locale: CmsLocale = CmsLocale.de): Observable<TermsOfUseContent> {
    return this.client
      .getEntries<Partial<TermsOfUseContent>>({
        content_type: CmsContentType.TERMS_OF_USE,
        select: full
          ? 'sys.id,fields.version,fields.content,fields.privacyPolicyContent'
          : 'sys.id,fields.version',
        order: '-fields.version',
        limit: 1,
        locale,
      })
      .pipe(
        map(({ items: [terms], includes }) => ({
          version: terms?.fields.version,
          content: terms?.fields.content ?? {},
          privacyPolicyContent: terms?.fields.privacyPolicyContent ?? {},
          assets: includes?.Asset ?? null,
        })),
      );
  }

  getAppVersion(locale: CmsLocale = CmsLocale.de): Observable<RemoteAppVersion> {
    return this.client
      .getEntries<RemoteAppVersion>({
        content_type: CmsContentType.APP_STATUS,
        'sys.id': APP_STATUS_ENTRY_ID,
        locale,
      })
      .pipe(map((answer) => firstOf(answer.items).fields));
  }

  /** As editors wrote it, see `parseFeatureToggle`. */
  getFeatureToggle(locale: CmsLocale = CmsLocale.de): Observable<unknown> {
    return this.client
      .getEntries<{ featureToggle: unknown }>({
        content_type: CmsContentType.FEATURE_TOGGLE,
        'sys.id': environment.featureToggleEntryId,
        locale,
      })
      .pipe(map((answer) => firstOf(answer.items).fields.featureToggle));
  }

  getGeneralContentByKey(
    key: GeneralContentKey,
    locale: CmsLocale = CmsLocale.de,
  ): Observable<GeneralContent> {
    return this.client
      .getEntries<GeneralContentFields>({
        content_type: CmsContentType.GENERAL_CONTENT,
        'fields.key': key,
        limit: 1,
        locale,
      })
      .pipe(map((answer) => firstOf(this.mapContentfulEntryCollectionToGeneralContentArray(answer))));
  }

  getGeneralContentByCategory(
    category: string,
    locale: CmsLocale = CmsLocale.de,
  ): Observable<GeneralContent[]> {
    return this.client
      .getEntries<GeneralContentFields>({
        content_type: CmsContentType.GENERAL_CONTENT,
        'fields.category': category,
        order: 'fields.order',
        limit: 100,
        locale,
      })
      .pipe(map((answer) => this.mapContentfulEntryCollectionToGeneralContentArray(answer)));
  }

  getGeneralData<Data = unknown>(
    key: string,
    locale: CmsLocale = CmsLocale.de,
  ): Observable<Data | undefined> {
    return this.client
      .getEntries<{ data: Data }>({
        content_type: CmsContentType.GENERAL_DATA,
        'fields.key': key,
        limit: 1,
        locale,
      })
      .pipe(map(({ items: [entry] }) => entry?.fields.data));
  }

  getCampaignUrl(
    key: string,
    locale: CmsLocale = CmsLocale.de,
  ): Observable<Record<string, string> | undefined> {
    return this.client
      .getEntries<Record<string, string>>({
        content_type: CmsContentType.CAMPAIGN_URL,
        'fields.key': key,
        limit: 1,
        locale,
      })
      .pipe(map(({ items: [entry] }) => entry?.fields));
  }

  mapContentfulEntryCollectionToGeneralContentArray({
    items,
    includes,
  }: ContentCollection<GeneralContentFields>): GeneralContent[] {
    return items.map(({ sys, fields }) => ({
      id: sys.id,
      key: fields.key,
      category: fields.category,
      order: fields.order,
      title: fields.title,
      content: fields.content ?? {},
      assets: includes?.Asset ?? null,
    }));
  }
}

function firstOf<Item>([first]: Item[]): Item {
  if (first === undefined) throw new Error('The content service has no such entry');
  return first;
}

function toSearchEntry({ sys, fields }: ContentEntry<HausmittelFields>): HausmittelSearchEntry {
  const [firstText] = fields.wirkt_gegen?.content?.[0]?.content ?? [];
  return {
    id: sys.id,
    titel: fields.titel?.trim() ?? '',
    synonyme: fields.synonyme ?? [],
    wirkt_gegen: firstText
      ? richTextPlainText(firstText)
          .split(',')
          .map((word) => word.trim())
      : [],
    imageUrl: assetImageUrl(fields.bild),
  };
}
