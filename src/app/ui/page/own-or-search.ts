import { type Signal, type WritableSignal, computed, signal } from '@angular/core';
import type { RequestState } from '@vylo/core/request/request-state';

interface OwnOrSearch {
  /** The user has opened the form, or searched with it. */
  isFormWanted: WritableSignal<boolean>;
  isFormShown: Signal<boolean>;
  /** One step back leads from the form to the own ones. */
  isAboveOwn: Signal<boolean>;
}

/** A search page begins with what the user has bookmarked, or with the form: for who has nothing yet, or came for it. */
export function ownOrSearch(
  own: Signal<RequestState<readonly unknown[]>>,
  isFormAskedFor: () => boolean,
): OwnOrSearch {
  const isFormNeeded = computed(() => (own().success && own().data.length === 0) || isFormAskedFor());
  const isFormWanted = signal(false);
  return {
    isFormWanted,
    isFormShown: computed(() => isFormWanted() || isFormNeeded()),
    isAboveOwn: computed(() => isFormWanted() && !isFormNeeded()),
  };
}
