import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { StoreModule } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { dossierFeature } from '@vylo/dossier/public/dossier.store';
import { PrescriptionModule } from '@vylo/pharmacy/prescriptions/prescription.module';
import type { Prescription } from '@vylo/pharmacy/public/prescription';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { loggedIn, setUpApp } from './app';
import { dossierItem } from './dossier';
import { fieldByLabel, typeInto } from './fields';
import { openPages } from './pages';

export const luca: UserProfile = {
  userId: 'luca',
  language: 'de',
  basicInsurance: { insurerId: '32' },
  firstName: 'Luca',
  lastName: 'Meier',
  street: 'Seestrasse 14',
  zipCode: '8002',
  city: 'Zürich',
  gender: 'f',
  height: 170,
  weight: 60,
};

export const prescription = (id: string, known: Partial<Prescription> = {}) =>
  dossierItem('PRESCRIPTION', {
    id,
    status: 'active',
    issueDateTime: '2026-01-15T08:00:00.000Z',
    medications: [{ name: `Medicine ${id}` }],
    ...known,
  });

/** The pages of prescriptions, for somebody whose dossier holds one. */
export async function openPrescriptions(userProfile: UserProfile = luca) {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(StoreModule.forFeature(dossierFeature)),
    provideRouter([{ path: 'prescription', loadChildren: () => PrescriptionModule }]),
  ]);
  const setProfile = (profile: UserProfile) =>
    store.dispatch(ProfileActions.loadUserProfileSucceeded({ userProfile: profile }));
  const setDossier = (...items: DossierItem[]) =>
    store.dispatch(DossierActions.setDossierItems({ data: { items, notAllItemsLoaded: false } }));
  store.dispatch(loggedIn);
  setProfile(userProfile);
  setDossier(prescription('one'));
  const { button, harness, page, settle } = await openPages();
  return {
    store,
    setProfile,
    setDossier,
    page,
    button,
    settle,
    open: async (address: string) => {
      await harness.navigateByUrl(`/prescription/${address}`);
      await settle();
    },
    type: async (label: string, text: string) => {
      typeInto(fieldByLabel(page(), label), text);
      await settle();
    },
    tap: async (text: string) => {
      const box = [...page().querySelectorAll('vylo-checkbox, vylo-radio-group label')].find((each) =>
        each.textContent.includes(text),
      );
      (button(text) ?? box?.querySelector('input'))?.click();
      await settle();
    },
    answer: async (question: string, isYes: boolean) => {
      const [yes, no] = page().querySelectorAll<HTMLElement>(`[aria-label="${question}"] input`);
      (isYes ? yes : no)?.click();
      await settle();
    },
    checked: () =>
      [...page().querySelectorAll('input:checked')].map((box) => box.parentElement?.textContent.trim()),
    address: () => TestBed.inject(Router).url,
  };
}
