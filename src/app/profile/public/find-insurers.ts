import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import { InsurerCluster, type InsurerOption } from './insurer-registry';

const simplify = (text: string): string => normalizeForSearch(text).replace(/[^\p{L}\p{N}]/gu, '');

/** By a part of the name, however it is put together. A group that is named by its initials is known by its whole name. */
export function findInsurers(searchText: string, insurers: readonly InsurerOption[]): InsurerOption[] {
  const wanted = simplify(searchText);
  return insurers.filter(({ name, cluster }) => {
    const knownAs = cluster === InsurerCluster.GROUP_MUTUEL ? `${name} Groupe Mutuel` : name;
    return simplify(knownAs).includes(wanted);
  });
}
