import { type Signal, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { selectTranslations } from '@vylo/core/store/core.store';
import type { Translations } from './translations';

/** For a component: `protected readonly texts = injectTexts();` and in its template `texts().common.actions.retry`. */
export const injectTexts = (): Signal<Translations> => inject(Store).selectSignal(selectTranslations);

/** A text by a key that is only known at run time, such as "common.form.error.required". */
export function textAt(texts: object | undefined, key: string): string | undefined {
  const found = key
    .split('.')
    .reduce<unknown>(
      (node, part) => (isRecord(node) && Object.hasOwn(node, part) ? node[part] : undefined),
      texts,
    );
  return typeof found === 'string' ? found : undefined;
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;
