import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ProfileActions } from '../public/profile.actions';
import type { BasicInsurance, UserProfile } from '../public/user-profile';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { EMPTY, Subject, firstValueFrom } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { InsuranceDataEffects } from '../insurance-data.effects';
import { type CardImportResult, CardImportService } from '../widgets/insurance-card/card-import.service';
import { ProfileDataInsurancePage } from './profile-data-insurance.page';

const { save } = TEXTS.common.actions;
const { loadInsuranceDetails, reloadInsuranceDetails, deleteInsuranceDetails } = TEXTS.auth.insuranceDetails;
const tessan: BasicInsurance = { insurerId: '8', cardId: '80756000080000000055' };
const birthdate = '1988-04-12';

async function setUp(profile: Partial<UserProfile>) {
  const { store } = setUpApp(
    [
      importProvidersFrom(EffectsModule.forFeature([InsuranceDataEffects])),
      { provide: ModalHelperService, useValue: { openConfirmDiscardChanges: () => EMPTY } },
    ],
    { cachedUserData: { language: 'de', basicInsurance: null, ...profile } },
  );
  const fixture = TestBed.createComponent(ProfileDataInsurancePage);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const buttons = () =>
    [...element.querySelectorAll('ion-content vylo-button')].map((button) => button.textContent.trim());
  return { store, fixture, element, page: fixture.componentInstance, buttons };
}

describe('insurance data', () => {
  it.each<[string, Partial<UserProfile>, string[]]>([
    ['nothing known', {}, [save]],
    ['a partner, nothing loaded', { basicInsurance: tessan, birthdate }, [loadInsuranceDetails]],
    [
      'a partner, all loaded',
      { basicInsurance: { ...tessan, modelId: '5' }, birthdate },
      [reloadInsuranceDetails, deleteInsuranceDetails],
    ],
    ['another insurer', { basicInsurance: { ...tessan, insurerId: '1562' }, birthdate }, []],
  ])('offers what fits: %s', async (_what, profile, expected) => {
    expect((await setUp(profile)).buttons()).toEqual(expected);
  });

  it('saves a card as soon as it has been scanned', async () => {
    const { fixture, element } = await setUp({ basicInsurance: { insurerId: '8' }, birthdate });
    const scanned = new Subject<CardImportResult>();
    vi.spyOn(TestBed.inject(CardImportService), 'importFromCamera').mockReturnValue(firstValueFrom(scanned));
    element.querySelector<HTMLElement>('button.scan')?.click();
    await fixture.whenStable();
    scanned.next({ insuranceCardNumber: '80756000080000000055' });
    const button = element.querySelector<HTMLButtonElement>(`[aria-label="${save}"]`);
    await expect.poll(() => isDisabled(button)).toBe(false);
  });

  it('keeps a half-typed card number when the insurance was changed elsewhere, and with it the insurer', async () => {
    const { store, fixture, element, page } = await setUp({ basicInsurance: { insurerId: '8' }, birthdate });
    const changeElsewhere = async (basicInsurance: BasicInsurance, day: string) => {
      const userProfile: UserProfile = { language: 'de', basicInsurance, birthdate: day };
      store.dispatch(ProfileActions.loadUserProfileSucceeded({ userProfile }));
      await fixture.whenStable();
    };
    const details = () => Object.values(page['form'].getRawValue());
    const duromel = { insurerId: '1580', cardId: '80756015800000000111' };
    await changeElsewhere(duromel, birthdate);
    expect(details()).toEqual([duromel.insurerId, duromel.cardId, birthdate]);

    typeInto(fieldByLabel(element, TEXTS.common.user.basicInsuranceCardNumber), '00000 12');
    await changeElsewhere(tessan, '1988-04-13');
    expect(details()).toEqual([duromel.insurerId, '80756015800000012', '1988-04-13']);
    expect(page.vyloCanLeave()).toBe(EMPTY);
  });

  it('keeps what is typed while the profile changes, and starts over with what is saved', async () => {
    const loaded = { ...tessan, modelId: '5', customerId: '756' };
    const { store, fixture, element, page, buttons } = await setUp({ basicInsurance: loaded, birthdate });
    const field = () => fieldByLabel(element, TEXTS.common.user.birthdate);
    typeInto(field(), '13.04.1988');
    await fixture.whenStable();
    expect(buttons()).toEqual([save]);
    expect(page.vyloCanLeave()).toBe(EMPTY);

    const personalisation = { familyCare: true };
    store.dispatch(ProfileActions.personalisationUpdatedSucceeded({ personalisation, showToast: false }));
    await fixture.whenStable();
    expect(field().value).toBe('13.04.1988');

    const tell = vi.spyOn(TestBed.inject(NotifyService), 'notifySuccess').mockResolvedValue();
    element.querySelector<HTMLButtonElement>(`[aria-label="${save}"]`)?.click();
    const backend = TestBed.inject(HttpTestingController);
    backend.expectOne({ method: 'PUT' }).flush({ birthdate: '1988-04-13' });
    const request = backend.expectOne({ method: 'PATCH' });
    expect(request.request.body).toMatchObject({
      ...tessan,
      modelId: null,
      productId: null,
      customerId: null,
    });
    expect(tell).not.toHaveBeenCalled();
    request.flush({ ...tessan, modelId: null });
    expect(tell).toHaveBeenCalledExactlyOnceWith(TEXTS.common.messages.dataWasSaved);
    await fixture.whenStable();
    expect(page.vyloCanLeave()).toBe(true);
    expect(buttons()).toEqual([loadInsuranceDetails]);
  });
});
