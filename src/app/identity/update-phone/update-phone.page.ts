import { ChangeDetectionStrategy, Component, type OnDestroy, inject } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { BackButtonComponent } from '@vylo/ui/page/back-button.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import type { Observable } from 'rxjs';
import type { LeaveCheck } from '../public/unsaved-changes.guard';
import { UpdatePhoneActions } from '../public/update-phone.actions';
import { selectHasNoNumber } from './update-phone.store';

/** Holds the steps to another phone number. */
@Component({
  selector: 'vylo-update-phone-page',
  imports: [BackButtonComponent, IonButtons, IonContent, IonHeader, IonToolbar, RouterOutlet],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><vylo-back-button defaultHref="/auth/profile/data" /></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="flex-layout">
        <h1>{{ texts().auth.updatePhone.title }}</h1>
        <router-outlet />
      </div>
    </ion-content>
  `,
  styles: `
    h1 {
      margin-bottom: var(--vylo-space-s);
      text-align: center;
    }

    router-outlet {
      display: none;
    }
  `,
})
export class UpdatePhonePage implements LeaveCheck, OnDestroy {
  private readonly modalHelper = inject(ModalHelperService);
  private readonly store = inject(Store);
  private readonly hasNoNumber = this.store.selectSignal(selectHasNoNumber);

  protected readonly texts = injectTexts();

  vyloCanLeave(): boolean | Observable<boolean> {
    const question = this.texts().auth.updatePhone.unfinished;
    return !this.hasNoNumber() || this.modalHelper.ask({ ...question, danger: true });
  }

  /** Its tokens and errors end with the visit. */
  ngOnDestroy(): void {
    this.store.dispatch(UpdatePhoneActions.updatePhoneLeft());
  }
}
