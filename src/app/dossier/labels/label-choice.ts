import { type Signal, computed, effect, inject, untracked } from '@angular/core';
import { FormControl } from '@angular/forms';
import { Store } from '@ngrx/store';
import { type Labelled, selectLabelsFor } from '@vylo/dossier/public/dossier.selectors';
import type { PersonalLabel } from '@vylo/dossier/public/personal-label';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { selectAddedLabelIds } from '@vylo/dossier/public/personal-label.store';

interface LabelChoice {
  /** To choose from. */
  labels: Signal<readonly PersonalLabel[]>;
  /** The chosen ones, by id. */
  control: FormControl<readonly string[]>;
  chosen(): PersonalLabel[];
  manage(): void;
}

/** For a form that gives labels to an entry, or to one that is still to come. */
export function injectLabelChoice(item: Signal<Labelled | undefined>): LabelChoice {
  const store = inject(Store);
  const addedIds = store.selectSignal(selectAddedLabelIds);
  const labels = computed(() => store.selectSignal(selectLabelsFor(item()))());
  const control = new FormControl<readonly string[]>([], { nonNullable: true });

  effect(() => {
    const ids = item()?.labels.map(({ id }) => id) ?? [];
    untracked(() => control.reset(ids));
  });
  let known = addedIds();
  // Who makes one label from here wants it on this entry. Several are for others, too: nobody knows which is for this.
  effect(() => {
    const added = addedIds().filter((id) => !known.includes(id));
    if (added.length === 0) return;
    const others = control.value.filter((id) => !added.includes(id));
    control.setValue(added.length === 1 ? [...others, ...added] : others);
    control.markAsDirty();
  });

  return {
    labels,
    control,
    chosen: () => control.value.flatMap((chosen) => labels().find(({ id }) => id === chosen) ?? []),
    manage: () => {
      known = addedIds();
      store.dispatch(PersonalLabelActions.openManageLabelModalClicked());
    },
  };
}
