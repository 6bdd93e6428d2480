import type { DossierItemOf } from '@vylo/dossier/public/dossier-item';
import type { DossierItemType } from '@vylo/dossier/public/dossier-item-type';

/** An entry of the dossier with what the test needs of it. */
export const dossierItem = <Type extends DossierItemType>(
  type: Type,
  known: Partial<DossierItemOf<Type>> = {},
) =>
  ({
    id: type.toLowerCase(),
    type,
    dateTime: '2026-01-15T08:00:00.000Z',
    labels: [],
    read: true,
    ...known,
  }) as unknown as DossierItemOf<Type>;
