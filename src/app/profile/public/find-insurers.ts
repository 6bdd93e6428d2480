import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import { InsurerCluster, type InsurerOption } from './insurer-registry';

/** By a part of the name. A group that is named by its initials is known by its whole name. */
export function findInsurers(searchText: string, insurers: readonly InsurerOption[]): InsurerOption[] {
  const wanted = normalizeForSearch(searchText.trim());
  return insurers.filter(({ name, cluster }) => {
    const knownAs = cluster === InsurerCluster.GROUP_MUTUEL ? `${name} Groupe Mutuel` : name;
    return normalizeForSearch(knownAs).includes(wanted);
  });
}
