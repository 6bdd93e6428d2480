import { Injectable, inject } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { CmsLocale } from '@vylo/core/content/cms';
import { ContentClient } from '@vylo/core/content/content-client';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { resetApp } from '@vylo/core/store/core.actions';
import type { Language } from '@vylo/core/texts/language';
import type { LayoutKey } from '@vylo/services/public/service-definition';
import { type Observable, isObservable, of } from 'rxjs';
import { filter, map, takeUntil } from 'rxjs/operators';
import type { RecentlyUsedItem } from './layout-config';

type Items = readonly RecentlyUsedItem[];
type Titles = Record<Language, string>;

const KEPT_ITEMS = 20;

/** Remembers on the device what the user opened, newest first. */
@Injectable({ providedIn: 'root' })
export class RecentlyUsedService {
  private readonly content = inject(ContentClient);
  private readonly reset$ = inject(Actions).pipe(ofType(resetApp));
  private readonly storage = inject(StorageService);

  /** Each change reads the whole list and writes a whole one, so they wait for each other. */
  private lastChange: Promise<unknown> = Promise.resolve();

  /** Without those that the phone refuses to read. */
  async getItems(): Promise<Items> {
    await this.lastChange;
    return this.read().catch(() => []);
  }

  setRecentlyUsedFeatureItem(type: string): void {
    this.change((items) => (items[0]?.type === type ? items : [{ type }, ...items]));
  }

  /** Without titles they come from the content service. What has no German title is not remembered. */
  setRecentlyUsedDetailItem(
    type: LayoutKey,
    resourceId: string,
    i18nTitles: Titles | Observable<Titles> = this.loadContentfulTranslations(resourceId),
  ): void {
    (isObservable(i18nTitles) ? i18nTitles : of(i18nTitles))
      .pipe(
        filter(({ de }) => Boolean(de)),
        takeUntil(this.reset$),
      )
      .subscribe({
        next: (titles) =>
          this.change((items) =>
            items[0]?.resourceId === resourceId
              ? items
              : [{ type, resourceId, i18nTitles: titles }, ...items],
          ),
        error: (error: unknown) => logger.info(`No titles for ${type}`, error),
      });
  }

  cleanUp(): void {
    this.change((items) => (items.length > KEPT_ITEMS ? items.slice(0, KEPT_ITEMS) : items));
  }

  private change(update: (items: Items) => Items): void {
    this.lastChange = this.lastChange
      .then(async () => {
        const items = await this.read();
        const updated = update(items);
        if (updated !== items) await this.storage.setSecureJSON(StorageKey.RECENTLY_USED_ITEMS, updated);
      })
      .catch((error: unknown) => logger.error('Recently used items cannot be stored', error));
  }

  /** A damaged list counts as none. */
  private async read(): Promise<Items> {
    const stored = await this.storage.readSecureJSON(StorageKey.RECENTLY_USED_ITEMS);
    return Array.isArray(stored) ? stored : [];
  }

  private loadContentfulTranslations(id: string): Observable<Titles> {
    return this.content
      .getEntries<{ titel?: Partial<Record<CmsLocale, string>> }>({ locale: '*', include: 0, 'sys.id': id })
      .pipe(
        map(({ items: [entry] }) => {
          const titles = entry?.fields.titel;
          const titleIn = (language: Language) => titles?.[CmsLocale[language]] ?? '';
          return { de: titleIn('de'), fr: titleIn('fr'), it: titleIn('it'), en: titleIn('en') };
        }),
      );
  }
}
