import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectTelmedAmountLimitReached } from '@vylo/dossier/public/dossier.selectors';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** Says what a call from the telemedicine centre is good for. */
@Component({
  selector: 'vylo-telemedicine-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    IonContent,
    IonFooter,
    NoticeComponent,
    PageToolbarComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
    <ion-content>
      <main class="flex-layout">
        @if (isLimitReached()) {
          <vylo-notice type="warning" [infoText]="texts().telemedicine.start.limitReachedWarning" />
        }
        <vylo-feature-start-body
          featureType="TELEMEDICINE"
          [description]="texts().telemedicine.start.description"
          [providedBy]="texts().common.messages.serviceProvidedBy + ' Kuravo'"
        />
      </main>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'TelemedicineAppointment'; checksCompleted: book"
        [buttonText]="isGuest() ? texts().common.actions.createAccount : texts().telemedicine.start.action"
        [disabled]="isLimitReached()"
        (buttonClick)="book()"
      />
    </ion-footer>
  `,
})
export class TelemedicineStartPage {
  private readonly store = inject(Store);
  private readonly route = inject(ActivatedRoute);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly isLimitReached = this.store.selectSignal(selectTelmedAmountLimitReached);

  /** The assessment that led here goes along. */
  protected readonly book = (): void =>
    this.store.dispatch(go({ path: ['/telemedicine/main'], query: this.route.snapshot.queryParams }));
}
