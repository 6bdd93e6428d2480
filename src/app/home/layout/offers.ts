import { type Selector, createSelector } from '@ngrx/store';
import { selectOfferedServices } from '@vylo/services/public/service-selectors';

/** Entries of the layout with the services that they stand for, but for those that the user does not have. */
export const selectOffers = <Entry extends { type: string }>(
  selectEntries: Selector<object, readonly Entry[] | undefined>,
) =>
  createSelector(selectEntries, selectOfferedServices, (entries = [], services) =>
    entries.flatMap((config) => {
      const service = services.get(config.type);
      return service ? [{ config, service }] : [];
    }),
  );
