import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { ItemCardSmallComponent } from '@vylo/booking/widgets/item-card-small.component';
import { go } from '@vylo/core/store/core.actions';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import { selectSelected } from '../public/doctor-item.store';
import { DoctorPageActions } from '../public/doctor-page.actions';
import { ConnectionQuestion } from './connection-questions';
import { injectPageProvider } from './page-provider';

/** Says what sharing documents with a doctor or practice means, and asks for consent. */
@Component({
  selector: 'vylo-doctor-connection-page',
  imports: [
    ButtonComponent,
    CardComponent,
    IonContent,
    IonFooter,
    ItemCardSmallComponent,
    LegalAgreementComponent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    PageToolbarComponent,
    ProvidedByComponent,
    ServiceDirective,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './connection.page.html',
})
export class ConnectionPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly selected = this.store.selectSignal(selectSelected);
  private readonly page = injectPageProvider();

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly hasAgreed = signal(false);
  protected readonly id = this.page.id;
  protected readonly provider = this.page.provider;
  /** Who is known already stays on the screen. */
  protected readonly request = computed(() => (this.provider() ? undefined : this.selected()));
  protected readonly reasons = computed(() =>
    fillPlaceholders(this.texts().doctor.connect.reasonsToConnect, {
      name: escapeHtml(this.page.partnerName()),
    }),
  );

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorConnectActions.doctorConnectionPageEntered({ doctorId: this.id }));
  }

  /** Who has just created an account on the way has not agreed yet. */
  protected readonly start = (): void => {
    if (!this.hasAgreed()) return;
    const question = ConnectionQuestion.ALREADY_BEEN_THERE;
    this.store.dispatch(go({ path: ['/doctor/list', this.id, 'connection', 'questions', question] }));
  };

  protected retry(): void {
    this.store.dispatch(DoctorPageActions.loadDoctorRetried({ doctorId: this.id }));
  }
}
