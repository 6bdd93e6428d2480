import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { ItemCardSmallComponent } from '@vylo/booking/widgets/item-card-small.component';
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
import { MedicalMessageActions } from '../public/medical-message.actions';
import {
  selectActivationStatus,
  selectOriginCompose,
  selectSelectedProvider,
} from '../public/medical-message.store';

/** Says what messages with a practice mean, and asks for consent. */
@Component({
  selector: 'vylo-medical-message-activation',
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
  templateUrl: './activation.page.html',
})
export class MessageActivationPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly providerId = inject(ActivatedRoute).snapshot.paramMap.get('providerId') ?? '';
  private readonly selected = this.store.selectSignal(selectSelectedProvider);
  private readonly hasFailed = signal(false);

  protected readonly texts = injectTexts();
  protected readonly isGuest = this.store.selectSignal(selectIsPreviewUser);
  protected readonly status = this.store.selectSignal(selectActivationStatus);
  protected readonly originCompose = this.store.selectSignal(selectOriginCompose);
  protected readonly hasAgreed = signal(false);
  protected readonly practice = computed(() => {
    const organization = this.selected()?.organization;
    return organization?.id === this.providerId ? organization : undefined;
  });
  protected readonly request = computed(() => ({
    loading: !this.practice() && !this.hasFailed(),
    error: !this.practice() && this.hasFailed(),
  }));
  protected readonly info = computed(() =>
    fillPlaceholders(this.texts().medicalMessage.activation.infoText, {
      practiceName: escapeHtml(this.practice()?.name ?? ''),
    }),
  );

  constructor() {
    inject(Actions)
      .pipe(ofType(MedicalMessageActions.loadProviderFailed), takeUntilDestroyed())
      .subscribe(() => this.hasFailed.set(true));
  }

  ionViewWillEnter(): void {
    if (!this.practice()) this.load();
  }

  /** Who came by a link has not chosen the practice. */
  protected load(): void {
    const { providerId } = this;
    this.hasFailed.set(false);
    this.store.dispatch(MedicalMessageActions.medicalMessageButtonClicked({ providerId }));
  }

  /** Who has just created an account on the way has not agreed yet. */
  protected readonly activate = (): void => {
    const { providerId } = this;
    if (!this.hasAgreed()) return;
    this.store.dispatch(MedicalMessageActions.activateMedicalMessageClicked({ providerId }));
  };

  protected backToMessage(): void {
    this.store.dispatch(MedicalMessageActions.activateMedicalMessageBackButtonClicked());
  }
}
