import { ChangeDetectionStrategy, Component, type OnDestroy, inject } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import type { Observable } from 'rxjs';
import type { LeaveCheck } from '../public/unsaved-changes.guard';
import { UpdatePhoneActions } from '../public/update-phone.actions';
import { selectHasNoNumber } from './update-phone.store';

/** Holds the steps to another phone number. */
@Component({
  selector: 'vylo-update-phone-page',
  imports: [BlockBackDirective, RouterOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<div class="page-holder" asksFirst [vyloBlockBack]="hasNoNumber()"><router-outlet /></div>`,
  styles: `
    router-outlet {
      display: none;
    }
  `,
})
export class UpdatePhonePage implements LeaveCheck, OnDestroy {
  private readonly modalHelper = inject(ModalHelperService);
  private readonly store = inject(Store);
  protected readonly hasNoNumber = this.store.selectSignal(selectHasNoNumber);

  private readonly texts = injectTexts();

  vyloCanLeave(): boolean | Observable<boolean> {
    const question = this.texts().auth.updatePhone.unfinished;
    return !this.hasNoNumber() || this.modalHelper.ask({ ...question, danger: true });
  }

  /** Tokens and errors of the change end with the visit. */
  ngOnDestroy(): void {
    this.store.dispatch(UpdatePhoneActions.updatePhoneLeft());
  }
}
