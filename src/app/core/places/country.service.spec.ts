import { HttpTestingController } from '@angular/common/http/testing';
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { versioned } from '@vylo/core/settings/versioned';
import { setUpApp } from '../../../testing/app';
import german from '../../../generated/assets/countries/de.json';
import french from '../../../generated/assets/countries/fr.json';
import { CountryService } from './country.service';

describe('country names', () => {
  it('come in the language set last, each file fetched once', () => {
    setUpApp();
    const backend = TestBed.inject(HttpTestingController);
    const countries = TestBed.inject(CountryService);
    const shown = computed(() => countries.getName('CH'));

    expect(shown()).toBeUndefined();
    backend.expectOne(versioned('/assets/countries/de.json')).flush(german);
    expect(shown()).toBe('Schweiz');

    countries.updateLanguage('fr');
    expect(shown()).toBeUndefined();
    backend.expectOne(versioned('/assets/countries/fr.json')).flush(french);
    expect(shown()).toBe('Suisse');
    countries.updateLanguage(undefined);
    expect(shown()).toBe('Suisse');
    expect(countries.getName('CH', 'de')).toBe('Schweiz');
    backend.verify();
  });
});
