import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Observable } from 'rxjs';
import { defaultIfEmpty, filter, finalize, map, shareReplay, takeUntil, tap } from 'rxjs/operators';
import { CONFIRM_MODAL_ID, ConfirmModalComponent } from './confirm-modal.component';
import type { MissingPermission } from './permission-settings-popup.component';

export interface Question {
  title: string;
  /** The one thing that it is about, where there are others like it. */
  what?: string;
  lead: string;
  /** Caption of the button that means yes. */
  confirm: string;
  cancel: string;
  /** Something gets lost. */
  danger?: boolean;
}

/** Asks before something is done: every answer is one flag, and only true is a yes. And says why something can't be done. */
@Injectable({ providedIn: 'root' })
export class ModalHelperService {
  private readonly modals = inject(ModalService);
  private readonly router = inject(Router);
  private readonly texts = injectTexts();
  /** The page that a question was about is no longer there. */
  private readonly pageChanged$ = this.router.events.pipe(
    filter((event) => event instanceof NavigationEnd),
    tap(() => void this.modals.dismissSilently(CONFIRM_MODAL_ID)),
  );
  /** What the user is being asked. */
  private asked: { about: string; answer$: Observable<boolean> } | undefined;

  openConfirmDiscardChanges(): Observable<boolean> {
    const { title, unsavedChanges, discard, stay } = this.texts().common.modal.discardChanges;
    return this.ask({ title, lead: unsavedChanges, confirm: discard, cancel: stay, danger: true });
  }

  openConfirmCancelAppointment(what?: string): Observable<boolean> {
    const { cancelAppointment, yesCancel, noKeep } = this.texts().common.actions;
    const lead = this.texts().common.modal.cancelAppointment.areYouSureCancelAppointment;
    return this.ask({
      title: cancelAppointment,
      what,
      lead,
      confirm: yesCancel,
      cancel: noKeep,
      danger: true,
    });
  }

  openConfirmDeleteAppointment(what?: string): Observable<boolean> {
    const { cancel, delete: confirm, deleteAppointment: title } = this.texts().common.actions;
    const lead = this.texts().common.modal.deleteAppointment.areYouSureDeleteAppointment;
    return this.ask({ title, what, lead, confirm, cancel, danger: true });
  }

  openConfirmQuitProcess(): Observable<boolean> {
    const { title, yourProgressWillNotBeSaved, quit, stay } = this.texts().common.modal.quitProcess;
    return this.ask({ title, lead: yourProgressWillNotBeSaved, confirm: quit, cancel: stay, danger: true });
  }

  /** At once, also from within a modal. Who asks the same again meanwhile gets the same answer. */
  ask(question: Question): Observable<boolean> {
    const title = question.title.endsWith('?')
      ? question.title
      : fillPlaceholders(this.texts().common.modal.question, { what: question.title });
    const about = `${title} ${question.what}`;
    if (this.asked?.about === about) return this.asked.answer$;
    const answer$ = this.modals
      .openForResult<{ confirm?: true }>({
        id: CONFIRM_MODAL_ID,
        component: ConfirmModalComponent,
        componentProps: { ...question, title },
        cssClass: 'popup',
        htmlAttributes: { 'aria-label': title },
        priority: ModalPriority.BLOCKER,
      })
      .pipe(
        takeUntil(this.pageChanged$),
        map(({ data }) => data?.confirm === true),
        defaultIfEmpty(false),
        finalize(() => (this.asked = undefined)),
        shareReplay(1),
      );
    this.asked = { about, answer$ };
    return answer$;
  }

  /** The phone does not let the app: leads to the phone's settings. At once, also from within a modal. */
  showPermissionSettings(type: MissingPermission): void {
    this.modals
      .openForResult({
        id: type === 'LOCATION' ? 'modal_location_settings' : 'modal_camera_settings',
        component: {
          load: async () =>
            (await import('./permission-settings-popup.component')).PermissionSettingsPopupComponent,
        },
        componentProps: { type },
        cssClass: 'popup',
        priority: ModalPriority.BLOCKER,
      })
      .subscribe();
  }
}
