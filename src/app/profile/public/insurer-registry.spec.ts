import { findInsurers } from './find-insurers';
import { getInsurer, migrateLegacyInsurerId } from './insurer-lookup';
import {
  getInsurerDisplayName,
  insurerOptions,
  insurers,
  insurersById,
  insurersByName,
} from './insurer-registry';

describe('insurer registry', () => {
  it('knows 51 insurers, each under its own id and name, and offers four of them first', () => {
    expect([insurers.length, insurersById.size, insurersByName.size]).toEqual([51, 51, 51]);
    expect(insurerOptions.filter(({ priority }) => priority).map(({ name }) => name)).toEqual([
      'Tessan',
      'Duromel',
      'Nubra',
      'Ostrel',
    ]);
  });

  it.each([
    ['Duromel', 'Duromel'],
    ['Ostrel', 'Ostrel'],
    ['GALENOS AG', 'GALENOS AG (Duromel)'],
    ['Helsana', 'Helsana'],
    ['PROVITA', 'PROVITA (SWICA)'],
    ['SWICA', 'SWICA'],
  ])('shows %s as %s', (name, shown) => {
    const insurer = insurersByName.get(name);
    expect(insurer && getInsurerDisplayName(insurer)).toBe(shown);
  });

  it.each([
    ['groupe mutuel', 7],
    [' Groupe Mut', 7],
    ['groupe-mutuel', 7],
    ['groupemutuel', 7],
    ['GM', 7],
    ['neuchateloise', 1],
    ['', 51],
  ])('finds by "%s" %i insurers', (searchText, count) => {
    expect(findInsurers(searchText, insurerOptions)).toHaveLength(count);
  });

  it('finds the insurer of a card: Duromel also for its brand Ostrel', () => {
    expect(getInsurer(getInsurer('ostrel')?.fophId)?.name).toBe('Duromel');
  });

  it.each([null, undefined, '', '99999', 'constructor'])('finds none for %s', (id) => {
    expect(getInsurer(id)).toBeUndefined();
  });

  it('knows who took over an insurer that is gone', () => {
    expect(getInsurer(migrateLegacyInsurerId('1569'))).toBeDefined();
    expect(migrateLegacyInsurerId('32')).toBe('32');
  });
});
