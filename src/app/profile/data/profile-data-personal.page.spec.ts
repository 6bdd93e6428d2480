import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { NotifyService } from '@vylo/core/modals/notify.service';
import type { UserProfile } from '../public/user-profile';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { EMPTY } from 'rxjs';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { ProfileEffects } from '../profile.effects';
import { ProfileDataPersonalPage } from './profile-data-personal.page';

const anna: Partial<UserProfile> = {
  firstName: 'Anna',
  lastName: 'Keller',
  gender: 'f',
  birthdate: '1990-01-05',
  street: 'Seestrasse 1',
};
const labels = TEXTS.common.user;

async function setUp(person: Partial<UserProfile>) {
  const { store } = setUpApp(
    [
      importProvidersFrom(EffectsModule.forFeature([ProfileEffects])),
      {
        provide: NotifyService,
        useValue: { notifyError: vi.fn(), notifySuccess: vi.fn(), end: vi.fn() },
      },
      { provide: ModalHelperService, useValue: { openConfirmDiscardChanges: () => EMPTY } },
    ],
    { cachedUserData: { language: 'de', basicInsurance: null, ...person } },
  );
  store.dispatch(loggedIn);
  const fixture = TestBed.createComponent(ProfileDataPersonalPage);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const type = async (label: string, text: string) => {
    typeInto(fieldByLabel(element, label), text);
    await fixture.whenStable();
  };
  const save = element.querySelector<HTMLButtonElement>(`button[aria-label="${TEXTS.common.actions.save}"]`);
  return { element, fixture, page: fixture.componentInstance, save, type };
}

describe('personal data', () => {
  it('says from the start what is missing', async () => {
    const { element, type } = await setUp({ firstName: 'Anna' });
    const missing = () => element.querySelectorAll('vylo-missing-answer li').length;
    expect(missing()).toBe(3);
    await type(labels.lastName, 'K');
    expect(missing()).toBe(2);
  });

  it('says from the start which part of a stored address it cannot take', async () => {
    const { element } = await setUp({ ...anna, zipCode: '79539' });
    expect(element.querySelector('vylo-address-card')?.textContent).toContain(
      TEXTS.common.form.error.zipCode,
    );
  });

  it('sends what has changed, and asks before unsaved changes are left', async () => {
    const { fixture, page, save, type } = await setUp(anna);
    const backend = TestBed.inject(HttpTestingController);
    expect(page.vyloCanLeave()).toBe(true);
    expect(isDisabled(save)).toBe(true);

    await type(labels.lastName, ' Keller-Meier ');
    await type(labels.address.street, '');
    expect(page.vyloCanLeave()).toBe(EMPTY);
    save?.click();
    expect(page.vyloCanLeave()).toBe(true);
    const refused = backend.expectOne({ method: 'PUT' });
    expect(refused.request.body).toEqual({ lastName: 'Keller-Meier', street: null });
    refused.flush(null, { status: 400, statusText: 'Refused' });
    await fixture.whenStable();
    expect(page.vyloCanLeave()).toBe(EMPTY);

    save?.click();
    backend.expectOne({ method: 'PUT' }).flush({ ...anna, language: 'de', lastName: 'Keller-Meier' });
    expect(page.vyloCanLeave()).toBe(true);
  });
});
