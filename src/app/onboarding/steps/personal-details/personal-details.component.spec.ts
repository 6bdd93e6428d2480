import { TestBed } from '@angular/core/testing';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { fieldByLabel, typeInto } from '../../../../testing/fields';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { PersonalDetailsComponent } from './personal-details.component';

it('starts with what is known, and goes on once the rest is saved', async () => {
  const relay = new VyloPlusService({ vyloPlusActions: [VyloPlusActionType.PERSONAL_DETAILS] });
  const finished = vi.fn();
  relay.actionFinished$.subscribe(finished);
  const { store } = setUpApp([{ provide: VyloPlusService, useValue: relay }], {
    cachedUserData: {
      language: 'de',
      basicInsurance: null,
      lastName: 'D’Été',
      birthdate: '1990-02-01',
      gender: 'f',
    },
  });
  const dispatched = vi.spyOn(store, 'dispatch');
  const fixture = TestBed.createComponent(PersonalDetailsComponent);
  await fixture.whenStable();
  const next = relay.headerConfig().nextButton;
  next?.onClick();
  expect(next?.disabled?.()).toBe(true);
  expect(finished).not.toHaveBeenCalled();

  typeInto(fieldByLabel(fixture.nativeElement, TEXTS.common.user.firstAndMiddleName), ' Łucja ');
  await fixture.whenStable();
  expect(next?.disabled?.()).toBe(false);
  next?.onClick();
  const userProfile = {
    firstName: 'Łucja',
    lastName: 'D’Été',
    birthdate: '1990-02-01',
    gender: 'f',
  } as const;
  const originAction = ProfileActions.userProfileUpdated({ userProfile });
  expect(dispatched).toHaveBeenCalledExactlyOnceWith(originAction);
  store.dispatch(ProfileActions.updateUserProfileFailed());
  expect(finished).not.toHaveBeenCalled();
  next?.onClick();
  expect(dispatched).toHaveBeenLastCalledWith(originAction);
  store.dispatch(
    ProfileActions.updateRegisteredUserProfileSucceeded({
      userProfile: { ...userProfile, language: 'de', basicInsurance: null },
      originAction,
    }),
  );
  expect(finished).toHaveBeenCalledExactlyOnceWith({});
});
