import { Injectable, inject } from '@angular/core';
import { CmsContentType, CmsLocale } from '@vylo/core/content/cms';
import { ContentClient } from '@vylo/core/content/content-client';
import { GoneError } from '@vylo/core/request/gone';
import type { Language } from '@vylo/core/texts/language';
import type { Insurer } from '@vylo/profile/public/insurer-registry';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import {
  type ChronicGuideFields,
  type ServiceIntroFields,
  isForUser,
  toChronicGuidePage,
  toServiceIntroPage,
} from './chronic-guide-content';
import type { ChronicGuidePage, ServiceIntroPage } from './chronic-guide-page';

/** A page links to its services, and those to their pictures. */
const DEPTH = 2;

/** Advice for people with a chronic disease, as editors wrote it. */
@Injectable({ providedIn: 'root' })
export class ChronicGuideService {
  private readonly content = inject(ContentClient);

  /** Those for the user's insurer and tracking group, in the order of the editors. */
  getChronicGuidePages(
    insurer: Insurer | undefined,
    trackingGroupId: number | undefined,
    language: Language,
  ): Observable<ChronicGuidePage[]> {
    return this.content
      .getEntries<ChronicGuideFields>({
        content_type: CmsContentType.CHRONIC_GUIDE_PAGE,
        locale: CmsLocale[language],
        order: 'fields.order',
        include: DEPTH,
      })
      .pipe(
        map(({ items }) =>
          items
            .filter(({ fields }) => isForUser(fields, insurer, trackingGroupId))
            .map((entry) => toChronicGuidePage(entry)),
        ),
      );
  }

  getChronicGuidePage(slug: string, language: Language): Observable<ChronicGuidePage> {
    return this.content
      .getEntries<ChronicGuideFields>({
        content_type: CmsContentType.CHRONIC_GUIDE_PAGE,
        locale: CmsLocale[language],
        'fields.slug': slug,
        include: DEPTH,
      })
      .pipe(
        map(({ items: [entry] }) => {
          if (!entry) throw new GoneError(`There is no page ${slug}`);
          return toChronicGuidePage(entry);
        }),
      );
  }

  getServiceIntroPages(language: Language): Observable<ServiceIntroPage[]> {
    return this.content
      .getEntries<ServiceIntroFields>({
        content_type: CmsContentType.CHRONIC_GUIDE_EXTERNAL_INTRO_PAGE,
        locale: CmsLocale[language],
      })
      .pipe(map(({ items }) => items.map(toServiceIntroPage)));
  }
}
