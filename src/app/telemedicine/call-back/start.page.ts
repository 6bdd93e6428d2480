import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectTelmedAmountLimitReached } from '@vylo/dossier/public/dossier.selectors';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectIsNumberMissing } from '../public/telemedicine-number';
import { MissingNumberComponent } from '../widgets/missing-number.component';

/** Says what a call from the telemedicine centre is good for. */
@Component({
  selector: 'vylo-telemedicine-start',
  imports: [
    ButtonComponent,
    FeatureStartBodyComponent,
    MissingNumberComponent,
    NoticeComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      @if (isLimitReached()) {
        <vylo-notice type="warning" [infoText]="texts().telemedicine.start.limitReachedWarning" />
      }
      @if (isNumberMissing()) {
        <vylo-missing-number />
      }
      <vylo-feature-start-body
        featureType="TELEMEDICINE"
        [description]="texts().telemedicine.start.description"
        [providedBy]="texts().common.messages.serviceProvidedBy + ' Kuravo'"
      />
      <vylo-button
        *vyloService="'TelemedicineAppointment'; checksCompleted: book"
        [buttonText]="isGuest() ? texts().common.actions.createAccount : texts().telemedicine.start.action"
        [disabled]="isLimitReached() || isNumberMissing()"
        (buttonClick)="book()"
      />
    </vylo-page-frame>
  `,
})
export class TelemedicineStartPage {
  private readonly store = inject(Store);
  private readonly route = inject(ActivatedRoute);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly isLimitReached = this.store.selectSignal(selectTelmedAmountLimitReached);
  protected readonly isNumberMissing = this.store.selectSignal(selectIsNumberMissing);

  /** The assessment that led here goes along. */
  protected readonly book = (): void =>
    this.store.dispatch(go({ path: ['/telemedicine/main'], query: this.route.snapshot.queryParams }));
}
