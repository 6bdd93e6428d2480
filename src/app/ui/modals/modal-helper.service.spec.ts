import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ModalService } from '@vylo/core/modals/modal.service';
import { TEXTS, setUpApp } from '../../../testing/app';
import { CONFIRM_MODAL_ID, ConfirmModalComponent } from './confirm-modal.component';
import { ModalHelperService } from './modal-helper.service';

const { actions, modal } = TEXTS.common;

afterEach(() => document.querySelectorAll('ion-modal').forEach((open) => open.remove()));

it.each([
  [actions.yesCancel, true],
  [actions.noKeep, false],
])('takes "%s" as %s, also when asked from inside a modal', async (caption, expected) => {
  setUpApp();
  const componentProps = { title: '', lead: '', confirm: '', cancel: '' };
  TestBed.inject(ModalService)
    .openForResult({ id: 'modal_below', component: ConfirmModalComponent, componentProps })
    .subscribe();
  const answers: boolean[] = [];
  // As by two presses of the back key.
  const questions = TestBed.inject(ModalHelperService);
  questions.openConfirmCancelAppointment().subscribe((answer) => answers.push(answer));
  questions.openConfirmCancelAppointment().subscribe((answer) => answers.push(answer));

  const dialog = await vi.waitFor(() => {
    const found = document.getElementById(CONFIRM_MODAL_ID);
    expect(found?.textContent).toContain(modal.cancelAppointment.areYouSureCancelAppointment);
    return found;
  });
  expect(document.querySelectorAll(`#${CONFIRM_MODAL_ID}`)).toHaveLength(1);
  const buttons = [...(dialog?.querySelectorAll('button') ?? [])];
  await vi.waitFor(() => {
    buttons.find((button) => button.textContent.includes(caption))?.click();
    expect(answers).toEqual([expected, expected]);
  });
});

it('takes a question back when its page makes way for another', async () => {
  setUpApp();
  const answers: boolean[] = [];
  TestBed.inject(ModalHelperService)
    .openConfirmQuitProcess()
    .subscribe((answer) => answers.push(answer));
  await vi.waitFor(() =>
    expect(document.getElementById(CONFIRM_MODAL_ID)?.textContent).toContain(modal.quitProcess.quit),
  );
  await TestBed.inject(Router).navigateByUrl('/');
  expect(answers).toEqual([false]);
  await vi.waitFor(() => expect(document.getElementById(CONFIRM_MODAL_ID)).toBeNull());
});
