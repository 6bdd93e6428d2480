import { Injectable, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { logger } from '@vylo/core/logger/logger';
import { LazyFilesService } from '@vylo/core/modals/lazy-files.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import type { VyloPlusActionType, VyloPlusStepResult } from '@vylo/onboarding/public/upgrade-flow';
import { EMPTY, type Observable, defer, of } from 'rxjs';
import {
  catchError,
  distinctUntilChanged,
  filter,
  map,
  switchMap,
  takeUntil,
  takeWhile,
} from 'rxjs/operators';
import type { VyloPlusModalStep } from '../upgrade/vylo-plus-modal.component';
import { vyloPlusStepTable } from '../upgrade/vylo-plus-step-table';

export interface VyloPlusModalOptions {
  /** The steps, in the order in which they are shown. */
  vyloPlusActions: readonly VyloPlusActionType[];
  /** The user may leave before the last step. */
  canDismiss?: boolean;
  /** What the user wanted, such as "Dossier.upload". After a login the missing steps for it come up again. */
  serviceFeature?: string;
  modalId?: string;
}

export const VYLO_PLUS_MODAL = 'modal_vylo_plus';

/** Opens the upgrade flow. */
@Injectable({ providedIn: 'root' })
export class VyloPlusModalService {
  private readonly files = inject(LazyFilesService);
  private readonly modals = inject(ModalService);
  private readonly router = inject(Router);
  private readonly waiting = inject(WaitingService);
  private readonly pageLeft$ = this.router.events.pipe(
    filter((event) => event instanceof NavigationStart && pathOf(event.url) !== pathOf(this.router.url)),
  );

  /**
   * Opens for who subscribes, and answers once the flow has closed: with `dismiss` when the user has left it.
   * Without steps it has finished already. Completes without an answer when it could not open,
   * or only once the user had gone elsewhere.
   */
  openVyloPlusModal({
    vyloPlusActions,
    canDismiss = false,
    serviceFeature,
    modalId = VYLO_PLUS_MODAL,
  }: VyloPlusModalOptions): Observable<VyloPlusStepResult> {
    if (vyloPlusActions.length === 0) return of({});
    return defer(() => this.waiting.during(load(vyloPlusActions, this.files))).pipe(
      takeUntil(this.pageLeft$),
      switchMap(({ component, steps }) =>
        this.modals.openForResult<VyloPlusStepResult>({
          id: modalId,
          component,
          componentProps: { steps, canDismiss, serviceFeature },
          cssClass: 'vylo-plus',
          card: true,
          backdropDismiss: canDismiss,
          canDismiss: (_data: unknown, role?: string) => Promise.resolve(role !== 'gesture'),
        }),
      ),
      // Only a step closes the modal without a role; a tap beside it, the back key or a lost session is no success.
      map(({ data, role }) => (role ? { dismiss: true } : (data ?? {}))),
      catchError((error: unknown) => {
        logger.error(`Opening ${modalId} failed`, error);
        void this.files.tell(error);
        return EMPTY;
      }),
    );
  }

  /**
   * For a flow that comes up by itself: while it waits behind other modals the reason for it may go.
   * Undefined: not known yet.
   */
  openWhile(
    isNeeded$: Observable<boolean | undefined>,
    options: VyloPlusModalOptions,
  ): Observable<VyloPlusStepResult> {
    return isNeeded$.pipe(
      distinctUntilChanged(),
      takeWhile((isNeeded) => isNeeded !== false, true),
      switchMap((isNeeded) => (isNeeded ? this.openVyloPlusModal(options) : EMPTY)),
    );
  }
}

const pathOf = (url: string) => url.split(/[?#]/)[0];

/** Everything at once, so that no step can fail to appear half-way through. */
async function load(actions: readonly VyloPlusActionType[], files: LazyFilesService) {
  const [component, ...steps] = await Promise.all([
    files.load(async () => (await import('../upgrade/vylo-plus-modal.component')).VyloPlusModalComponent),
    ...actions.map((action) => loadStep(action, files)),
  ]);
  return { component, steps };
}

async function loadStep(action: VyloPlusActionType, files: LazyFilesService): Promise<VyloPlusModalStep> {
  const step = vyloPlusStepTable[action];
  if (!step) throw new Error(`There is no step ${action}`);
  return { action, component: await files.load(step.load), isOptional: step.isOptional };
}
