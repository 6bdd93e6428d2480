import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { RouteReuseStrategy, Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { IonicRouteStrategy } from '@ionic/angular/common';
import { Actions, ofType } from '@ngrx/effects';
import { type Action, StoreModule } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { go } from '@vylo/core/store/core.actions';
import type { NewMedicalDocument } from '@vylo/dossier/public/medical-document';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { medicalDocumentFeature } from '@vylo/dossier/public/medical-document.store';
import { DossierSelectorComponent } from '@vylo/dossier/widgets/dossier-selector.component';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { OSTREL_ID } from '@vylo/profile/public/insurer-registry';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of } from 'rxjs';
import { TEXTS, loggedIn, servicesOffered, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { practice } from '../../../testing/health-providers';
import { hearMessages } from '../../../testing/messages';
import type { MedicalMessageRequest } from '../public/medical-message';
import { MedicalMessageActions } from '../public/medical-message.actions';
import { MedicalMessageModule } from './medical-message.module';

const { activation, backToMessage, sendingFailedDescription, sendingUnclear } = TEXTS.medicalMessage;
const BROKEN = { status: 500, statusText: 'Broken' };
const REFUSED = { status: 400, statusText: 'Refused' };

async function setUp(insurerId = '8') {
  vi.spyOn(logger, 'error').mockReturnValue();
  const notifyError = vi.fn();
  const notifySuccess = vi.fn();
  const { store } = setUpApp(
    [
      provideRouter([
        { path: 'medical-message', loadChildren: () => MedicalMessageModule },
        { path: 'page/home', children: [] },
      ]),
      importProvidersFrom(StoreModule.forFeature(medicalDocumentFeature)),
      { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
      { provide: ModalHelperService, useValue: { openConfirmQuitProcess: () => of(true) } },
    ],
    { cachedUserData: { language: 'de', basicInsurance: { insurerId } } },
  );
  store.dispatch(loggedIn);
  store.dispatch(servicesOffered('MEDICAL_MESSAGES'));
  const backend = TestBed.inject(HttpTestingController);
  const harness = await RouterTestingHarness.create();
  const ways: string[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(go))
    .subscribe(({ path }) => ways.push(path.join('/')));
  hearMessages({ notifyError, notifySuccess });
  return {
    notifyError,
    notifySuccess,
    /** Where the app has led since the last time. */
    ways: () => ways.splice(0),
    dispatch: async (action: Action) => {
      store.dispatch(action);
      await harness.fixture.whenStable();
    },
    open: async (path: string) => {
      await harness.navigateByUrl(`/medical-message/${path}`);
      return TestBed.inject(Router).url;
    },
    answer: async (end: string, body: object | null, failure?: typeof BROKEN) => {
      backend.expectOne(({ url }) => url.endsWith(end)).flush(body, failure);
      await harness.fixture.whenStable();
    },
    field: (label: string) => fieldByLabel(harness.routeNativeElement as HTMLElement, label),
    page: () => harness.routeNativeElement as HTMLElement,
    selector: () =>
      harness.routeDebugElement?.query(By.directive(DossierSelectorComponent))
        .componentInstance as DossierSelectorComponent,
    settle: () => harness.fixture.whenStable(),
    text: () => {
      harness.detectChanges();
      return harness.routeNativeElement?.textContent ?? '';
    },
  };
}

describe('messages with practices', () => {
  it('shows a message as it was written, and never another one', async () => {
    const { answer, dispatch, open, text } = await setUp();
    await open('detail/a');
    await dispatch(MedicalMessageActions.medicalMessageDetailPageEntered({ messageId: 'a' }));
    const message = { direction: 'RECEIVED', doctorName: 'Praxis See', sentAt: '2026-02-01T08:00:00Z' };
    await answer('/a', { ...message, message: 'Kalium <normal, bitte anrufen', attachments: [] });
    expect(text()).toContain('Kalium <normal, bitte anrufen');
    await open('detail/b');
    expect(text()).not.toContain('Kalium');
    await dispatch(MedicalMessageActions.medicalMessageDetailPageEntered({ messageId: 'b' }));
    await answer('/b', null, BROKEN);
    expect(text()).toContain(TEXTS.common.error.dataLoadingError);
  });

  it.each([
    ['message-sent-success', '/medical-message/start'],
    ['message-sent-failure', '/medical-message/start'],
    ['activation/see/result', '/medical-message/activation/see'],
  ])('reports nothing at %s that never was', async (path, target) => {
    const { open } = await setUp();
    expect(await open(path)).toBe(target);
  });

  it('asks nobody to agree to messages with a practice that takes none', async () => {
    const { dispatch, open, text } = await setUp();
    await open('start');
    const provider = practice('see', { organization: { medicalMessageEnabled: false } });
    await dispatch(MedicalMessageActions.providerForActivationSelected({ provider, originCompose: false }));
    await open('activation/see');
    expect(text()).toContain(TEXTS.common.error.gone);
    expect(text()).not.toContain(activation.buttonText);
  });

  it('tells what became of an activation only to those who wait for it', async () => {
    const { answer, dispatch, open, text, ways } = await setUp();
    await open('start');
    const provider = practice('see', { organization: { medicalMessageEnabled: true } });
    await dispatch(MedicalMessageActions.providerForActivationSelected({ provider, originCompose: false }));
    expect(ways()).toEqual(['/medical-message/activation/see']);
    // A yes to one practice is none to another.
    await open('activation/berg');
    expect(text()).not.toContain(activation.buttonText);
    await open('activation/see');
    expect(text()).toContain(activation.buttonText);
    await dispatch(MedicalMessageActions.activateMedicalMessageClicked({ providerId: 'see' }));
    await answer('/activate', null, BROKEN);
    expect(ways()).toEqual(['/medical-message/activation/see/result']);
    await open('activation/see/result');
    expect(text()).toContain(activation.failedTitle);
    await dispatch(MedicalMessageActions.activateMedicalMessageClicked({ providerId: 'see' }));
    await open('start');
    await answer('/activate', null);
    expect(ways()).toEqual([]);
  });

  const medicalMessage: MedicalMessageRequest = {
    providerId: 'see',
    subject: '',
    body: '',
    attachments: [],
  };

  it.each([
    ['was not sent', REFUSED, sendingFailedDescription, [backToMessage]],
    ['may have arrived', BROKEN, sendingUnclear, [TEXTS.common.actions.toDossier, backToMessage]],
  ])('says that a message %s, also to those who have gone on', async (_what, failure, expected, buttons) => {
    const { answer, dispatch, notifyError, open, page, text, ways } = await setUp();
    await open('compose-message');
    await dispatch(MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage }));
    await answer('/send', null, failure);
    expect(ways()).toEqual(['/medical-message/message-sent-failure']);
    await open('message-sent-failure');
    expect(text()).toContain(expected);
    expect([...page().querySelectorAll('ion-footer button')].map(({ ariaLabel }) => ariaLabel)).toEqual(
      buttons,
    );
    await dispatch(MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage }));
    await open('start');
    await answer('/send', null, failure);
    expect(notifyError).toHaveBeenCalledWith(expected);
  });

  it('keeps what was written until it is sent, for the practice it was written to', async () => {
    const { answer, dispatch, field, notifySuccess, open, page } = await setUp();
    const choose = async (id: string) => {
      await open('start');
      const provider = practice(id, { organization: { medicalMessageActive: true } });
      await dispatch(MedicalMessageActions.providerForActivationSelected({ provider, originCompose: false }));
    };
    const subject = async () => {
      await open('compose-message');
      return field(TEXTS.medicalMessage.subject);
    };
    await choose('see');
    typeInto(await subject(), 'Blutdruck');
    await choose('berg');
    const other = await subject();
    expect(other.value).toBe('');
    typeInto(other, 'Rezept');
    await choose('see');
    expect((await subject()).value).toBe('Blutdruck');
    await dispatch(MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage }));
    await open('start');
    await answer('/send', null, BROKEN);
    await choose('see');
    const again = await subject();
    expect(again.value).toBe('Blutdruck');
    const isUnclear = () => page().textContent.includes(TEXTS.medicalMessage.sendingUnclear);
    expect(isUnclear()).toBe(true);
    // The page of the next practice may only cover this one.
    await dispatch(MedicalMessageActions.medicalMessageButtonClicked({ providerId: 'berg' }));
    expect(again.value).toBe('Rezept');
    await dispatch(MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage }));
    await open('start');
    await answer('/send', null);
    // They may be writing to the next practice.
    expect(notifySuccess).toHaveBeenCalledWith(`Praxis see – ${TEXTS.medicalMessage.messageSentTitle}`);
    expect((await subject()).value).toBe('Rezept');
    expect(isUnclear()).toBe(false);
    page().querySelector<HTMLElement>('vylo-close-button button')?.click();
    await open('start');
    expect((await subject()).value).toBe('');
  });

  it('waits for a document that is still being uploaded, the next one does not', async () => {
    const { dispatch, field, open, selector, settle, text } = await setUp();
    const writeTo = (providerId: string) =>
      dispatch(MedicalMessageActions.medicalMessageButtonClicked({ providerId }));
    await open('start');
    const provider = practice('see', { organization: { medicalMessageActive: true } });
    await dispatch(MedicalMessageActions.providerForActivationSelected({ provider, originCompose: false }));
    await open('compose-message');
    typeInto(field(TEXTS.medicalMessage.subject), 'Blutdruck');
    await settle();
    const selectorId = selector().purpose();
    const flow = { origin: 'MEDICAL_MESSAGE', fileType: 'SCAN', selectorId } as const;
    const document = { name: 'Befund' } as NewMedicalDocument;
    await dispatch(MedicalDocumentActions.uploadMedicalDocument({ flow, document, fileBlob: new Blob() }));
    expect(text()).toContain('Befund');
    await writeTo('berg');
    expect(text()).not.toContain('Befund');
    await writeTo('see');
    expect(text()).toContain('Befund');
  });

  it('goes out once, after a yes that holds for it alone', async () => {
    const { answer, dispatch, field, open, page, settle } = await setUp();
    await dispatch(SharedAuthActions.emailConfirmationSucceeded());
    await open('start');
    const provider = practice('see', { organization: { medicalMessageActive: true } });
    await dispatch(MedicalMessageActions.providerForActivationSelected({ provider, originCompose: false }));
    await open('compose-message');
    typeInto(field(TEXTS.medicalMessage.subject), 'Blutdruck');
    typeInto(page().querySelector('textarea'), '120/80');
    await settle();
    const consent = page().querySelector<HTMLInputElement>('vylo-legal-agreement input');
    const send = page().querySelector<HTMLButtonElement>('ion-footer button');
    expect(isDisabled(send)).toBe(true);
    consent?.click();
    await settle();
    send?.click();
    send?.click();
    await answer('/send', null);
    expect(consent?.checked).toBe(false);
  });

  it('leaves those alone who write the next message when the first has arrived', async () => {
    const { answer, dispatch, field, notifySuccess, open, settle, ways } = await setUp();
    await open('compose-message');
    await dispatch(MedicalMessageActions.sendMedicalMessageClicked({ medicalMessage }));
    await open('start');
    await open('compose-message');
    const subject = field(TEXTS.medicalMessage.subject);
    typeInto(subject, 'Blutdruck');
    await settle();
    await answer('/send', null);
    expect(ways()).toEqual([]);
    expect(subject.value).toBe('Blutdruck');
    expect(notifySuccess).toHaveBeenCalledWith(TEXTS.medicalMessage.messageSentTitle);
  });

  it('is not there for customers of an insurer without it, but what was written can be read', async () => {
    const { open } = await setUp(OSTREL_ID);
    expect(await open('compose-message')).toBe('/page/home');
    expect(await open('detail/a')).toBe('/medical-message/detail/a');
  });
});
