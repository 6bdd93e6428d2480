import { type Signal, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { MediaService } from '@vylo/core/device/media.service';
import { switchMap } from 'rxjs/operators';
import { getMedicamentImageUrl, medicamentPlaceholderImage } from './medication-utils';

/** The small picture of a medicine; the placeholder until it is there, and when there is none. */
export function injectMedicamentImage(productNumber: Signal<number>): Signal<string> {
  const media = inject(MediaService);
  const image = toSignal(
    toObservable(productNumber).pipe(
      switchMap((number) => media.fetchImage(getMedicamentImageUrl(number, 150), medicamentPlaceholderImage)),
    ),
  );
  return computed(() => image()?.imageUrl ?? medicamentPlaceholderImage);
}
