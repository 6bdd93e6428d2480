import { TestBed } from '@angular/core/testing';
import { ModalService } from '@vylo/core/modals/modal.service';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { firstValueFrom } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { fieldByLabel, typeInto } from '../../../testing/fields';
import { CSAT_FEEDBACK_MODAL } from './csat-feedback';
import { CsatFeedbackModalComponent } from './csat-feedback-modal.component';
import { FeedbackModalComponent } from './feedback-modal.component';

const { close, send } = TEXTS.common.actions;
const { doNotAskAgain, telemedicine } = TEXTS.common.modal.feedback;
const reasons = Object.values(telemedicine.reason);

const sheet = () => document.querySelector<HTMLElement>('ion-modal:not(.overlay-hidden)');
const buttons = () => [...(sheet()?.querySelectorAll('button') ?? [])];
const button = (name: string) => buttons().find((one) => (one.ariaLabel ?? one.textContent.trim()) === name);
const appears = (name: string) => vi.waitFor(() => expect(button(name)).toBeDefined());
const reasonField = (label: string) => fieldByLabel(sheet() ?? document.body, label);

describe('feedback sheets', () => {
  let tracked: string[];
  const track = (event: Event) => {
    const { schema } = (event as CustomEvent<UiTrackingEvent>).detail;
    tracked.push(`${schema.component_event} ${schema.label}`);
  };

  beforeEach(() => {
    setUpApp();
    tracked = [];
    document.addEventListener(TRACKING_EVENT, track);
  });

  afterEach(() => {
    document.removeEventListener(TRACKING_EVENT, track);
    sheet()?.remove();
  });

  it('asks for the reason once there is a rating, which can still change', async () => {
    const answer = firstValueFrom(
      TestBed.inject(ModalService).openForResult({
        id: CSAT_FEEDBACK_MODAL,
        component: CsatFeedbackModalComponent,
        componentProps: { serviceKey: 'Dossier' },
      }),
    );
    await appears('4 von 5 Sternen');
    expect(sheet()?.textContent).toContain(TEXTS.csatFeedback.title.Dossier);
    expect(button(send)).toBeUndefined();

    button('4 von 5 Sternen')?.click();
    await appears(send);
    expect(tracked).toEqual(expect.arrayContaining(['feedback_select 4 of 5', 'button_click Rate 3']));
    button('2 von 5 Sternen')?.click();
    await vi.waitFor(() => expect(reasonField('Weshalb 2 von 5 Sternen?')).toBeDefined());
    const pressed = buttons().filter(({ ariaPressed }) => ariaPressed === 'true');
    expect(pressed.map(({ ariaLabel }) => ariaLabel)).toEqual(['2 von 5 Sternen']);

    const reason = reasonField('Weshalb');
    reason.focus();
    typeInto(reason, 'Zu viele Schritte');
    button(send)?.click();
    expect((await answer).data).toEqual({ rating: 2 });
    expect(tracked).toContain('input_exit Zu viele Schritte');
  });

  it.each([
    [reasons[2] ?? '', { reason: reasons[2], position: 3 }],
    [doNotAskAgain, { doNotShowAgain: true }],
    [close, undefined],
  ])('somebody who gave up answers "%s"', async (name, result) => {
    const answer = firstValueFrom(
      TestBed.inject(ModalService).openForResult({
        id: 'telemedicine',
        component: FeedbackModalComponent,
        componentProps: {
          title: 'Feedback',
          text: telemedicine.text,
          reasons,
          doNotAskAgainText: doNotAskAgain,
        },
      }),
    );
    await appears(name);
    button(name)?.click();
    expect((await answer).data).toEqual(result);
  });
});
