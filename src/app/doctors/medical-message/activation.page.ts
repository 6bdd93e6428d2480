import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { GONE } from '@vylo/core/request/gone';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PracticeConsentComponent } from '../consent/practice-consent.component';
import { MedicalMessageActions } from '../public/medical-message.actions';
import {
  selectActivationStatus,
  selectOriginCompose,
  selectSelectedProvider,
} from '../public/medical-message.store';

/** What messages with a practice mean. */
@Component({
  selector: 'vylo-medical-message-activation',
  imports: [PracticeConsentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let medicalMessage = texts().medicalMessage;
    <vylo-practice-consent
      icon="vylo-feature-medical-message-s"
      service="MedicalMessage.activate"
      [title]="texts().services.MEDICAL_MESSAGES.title"
      [name]="practice()?.name"
      [request]="request()"
      [info]="info()"
      [providedBy]="medicalMessage.serviceProvided"
      [buttonText]="medicalMessage.activation.buttonText"
      [isBusy]="status().loading"
      [ownBack]="originCompose()"
      (agreed)="activate()"
      (back)="backToMessage()"
      (retry)="load()"
    />
  `,
})
export class MessageActivationPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly providerId = inject(ActivatedRoute).snapshot.paramMap.get('providerId') ?? '';
  private readonly selected = this.store.selectSignal(selectSelectedProvider);
  private readonly failure = signal<unknown>(undefined);

  protected readonly texts = injectTexts();
  protected readonly status = this.store.selectSignal(selectActivationStatus);
  protected readonly originCompose = this.store.selectSignal(selectOriginCompose);
  private readonly found = computed(() => {
    const organization = this.selected()?.organization;
    return organization?.id === this.providerId ? organization : undefined;
  });
  /** An old link may lead to one that takes no messages any more. */
  protected readonly practice = computed(() =>
    this.found()?.medicalMessageEnabled ? this.found() : undefined,
  );
  protected readonly request = computed(() => {
    if (this.practice()) return undefined;
    const error = this.found() ? GONE : this.failure();
    return { loading: !error, error };
  });
  protected readonly info = computed(() =>
    fillPlaceholders(this.texts().medicalMessage.activation.infoText, {
      practiceName: escapeHtml(this.practice()?.name ?? ''),
    }),
  );

  constructor() {
    inject(Actions)
      .pipe(ofType(MedicalMessageActions.loadProviderFailed), takeUntilDestroyed())
      .subscribe(({ error = true }) => this.failure.set(error));
  }

  ionViewWillEnter(): void {
    if (!this.found()) this.load();
  }

  /** Who came by a link has not chosen the practice. */
  protected load(): void {
    const { providerId } = this;
    this.failure.set(undefined);
    this.store.dispatch(MedicalMessageActions.medicalMessageButtonClicked({ providerId }));
  }

  protected activate(): void {
    const { providerId } = this;
    this.store.dispatch(MedicalMessageActions.activateMedicalMessageClicked({ providerId }));
  }

  protected backToMessage(): void {
    this.store.dispatch(MedicalMessageActions.activateMedicalMessageBackButtonClicked());
  }
}
