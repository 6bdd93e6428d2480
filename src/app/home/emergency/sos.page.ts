import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectIsSessionLost } from '@vylo/identity/public/shared-auth.store';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { CloseButtonComponent } from '@vylo/ui/buttons/close-button.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { CollapseTitleDirective } from '@vylo/ui/directives/collapse-title.directive';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { BackButtonComponent } from '@vylo/ui/page/back-button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { sosServices } from './sos-services';

/** The emergency numbers: one tap, and the phone offers to dial. */
@Component({
  selector: 'vylo-sos',
  imports: [
    BackButtonComponent,
    BlockBackDirective,
    CardTrackingDirective,
    CloseButtonComponent,
    CollapseTitleDirective,
    IconComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './sos.page.html',
  styleUrl: './sos.page.scss',
})
export class SosPage {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly isSessionLost = this.store.selectSignal(selectIsSessionLost);
  protected readonly sosServices = computed(() => sosServices(this.texts(), this.insurance()?.insurerId));

  /** The link itself opens the dialler. */
  protected onCall(number: string | null): void {
    if (number) this.store.dispatch(LayoutActions.sosCalled());
  }
}
