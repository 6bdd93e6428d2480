import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Router } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { back, backAnimated } from '@vylo/core/store/core.actions';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import { writeMb } from '@vylo/dossier/public/file-size';
import { selectUploadOfSelector } from '@vylo/dossier/public/medical-document.store';
import { toDossierCard } from '@vylo/dossier/widgets/dossier-card';
import { DossierSelectorComponent } from '@vylo/dossier/widgets/dossier-selector.component';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { filter, map } from 'rxjs/operators';
import { ATTACHMENT_BUDGET_IN_MB, calculateRemainingAttachmentMb } from '../public/attachment-size';
import { DoctorSearchType } from '../public/doctor-search';
import type { HealthProvider } from '../public/health-provider';
import type { MedicalMessageDraft } from '../public/medical-message';
import { MedicalMessageActions } from '../public/medical-message.actions';
import {
  selectDrafts,
  selectSelectedProvider,
  selectSendingStatus,
  selectTriggerOpenModal,
} from '../public/medical-message.store';
import { isMedicalMessageActive } from '../public/provider-rules';
import { DoctorSelectorComponent } from '../widgets/doctor-selector.component';

/** A message to a practice, with documents from the dossier. */
@Component({
  selector: 'vylo-compose-message-start',
  imports: [
    AccordionComponent,
    BlockBackDirective,
    ButtonComponent,
    DoctorSelectorComponent,
    DossierSelectorComponent,
    InputComponent,
    IonContent,
    IonFooter,
    LegalAgreementComponent,
    NoticeComponent,
    PageToolbarComponent,
    ProvidedByComponent,
    ReactiveFormsModule,
    ServiceDirective,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './compose.page.html',
})
export class ComposeMessagePage implements ViewWillEnter {
  private readonly outlet = inject(IonRouterOutlet, { optional: true });
  private readonly questions = inject(ModalHelperService);
  private readonly store = inject(Store);
  private readonly selectedProvider = this.store.selectSignal(selectSelectedProvider);
  private readonly isSearchAsked = this.store.selectSignal(selectTriggerOpenModal);
  private readonly selector = viewChild.required(DoctorSelectorComponent);

  protected readonly texts = injectTexts();
  protected readonly status = this.store.selectSignal(selectSendingStatus);
  protected readonly hasAgreed = signal(false);
  protected readonly preset = { medicalMessage: true };
  protected readonly searchType = DoctorSearchType.ORGANIZATION;
  protected readonly attachable = [
    DossierItemType.UPLOADED_MEDICAL_DOCUMENT,
    DossierItemType.RECEIVED_MEDICAL_DOCUMENT,
    DossierItemType.ASSESSMENT,
  ];

  protected readonly form = inject(NonNullableFormBuilder).group({
    provider: [null as HealthProvider | null, Validators.required],
    subject: ['', [Validators.required, Validators.maxLength(255), FormValidators.whitespace]],
    message: ['', [Validators.required, Validators.maxLength(1000), FormValidators.whitespace]],
    attachments: [[] as readonly DossierItem[]],
  });
  private readonly value = toSignal(this.form.valueChanges.pipe(map(() => this.form.getRawValue())), {
    initialValue: this.form.getRawValue(),
  });
  private readonly drafts = this.store.selectSignal(selectDrafts);
  private readonly draftId = signal<number | undefined>(undefined);
  /** A document that is still being uploaded must not come to the next practice, nor be missing here. */
  protected readonly purpose = computed(() => `message-${this.draftId()}`);
  private readonly upload = computed(() => this.store.selectSignal(selectUploadOfSelector(this.purpose()))());
  protected readonly draft = computed(() => this.drafts()?.find(({ id }) => id === this.draftId()));
  /** Meanwhile the next one, to another practice, can be written. */
  protected readonly isOnItsWay = computed(
    () => this.status().loading && Boolean(this.draft()?.isUnanswered),
  );
  /** Who leaves by the app's own buttons gives up what was written, and is asked before. */
  protected readonly hasDraft = computed(() => {
    const { subject, message, attachments } = this.value();
    return Boolean(subject.trim() || message.trim()) || attachments.length > 0;
  });
  private readonly left = computed(() => calculateRemainingAttachmentMb(this.value().attachments));
  protected readonly isTooLarge = computed(() => Number(this.left()) < 0);
  protected readonly budget = computed(() => {
    const { exceededMB, remainingMB } = this.texts().medicalMessage.attachment;
    const size = writeMb(this.left().replace('-', ''), this.texts()).replace(/\D0$/, '');
    return fillPlaceholders(this.isTooLarge() ? exceededMB : remainingMB, {
      exceededSizeInMB: size,
      remainingSizeInMB: size,
      totalSizeInMB: String(ATTACHMENT_BUDGET_IN_MB),
    });
  });
  protected readonly canSend = computed(
    () =>
      Boolean(this.value()) &&
      this.form.valid &&
      !this.isTooLarge() &&
      !this.upload()?.loading &&
      this.hasAgreed(),
  );

  constructor() {
    effect(() => {
      if (this.selectedProvider()) untracked(() => this.takeProvider());
    });
    // Whoever comes back here to choose another practice finds the search open.
    let wasAsked = this.isSearchAsked();
    effect(() => {
      const isAsked = this.isSearchAsked();
      if (isAsked && !wasAsked) untracked(() => this.selector().openModal());
      wasAsked = isAsked;
    });
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.keep());
    this.goOn(this.selectedProvider()?.organization.id);
    // What was written to one practice must not go to the next.
    inject(Actions)
      .pipe(
        ofType(
          MedicalMessageActions.startMedicalMessagePageEntered,
          MedicalMessageActions.medicalMessageButtonClicked,
        ),
        takeUntilDestroyed(),
      )
      .subscribe((action) => this.goOn('providerId' in action ? action.providerId : undefined));
    // What was sent must not be sent again. A message begun since then stays.
    inject(Actions)
      .pipe(ofType(MedicalMessageActions.sendMedicalMessageSucceeded), takeUntilDestroyed())
      .subscribe(({ providerId }) => {
        if (this.value().provider?.organization.id === providerId && !this.draft()) this.startOver();
      });
    // Whoever goes back and forward in the browser still writes to the same practice.
    const providerId = inject(Router).currentNavigation()?.extras.state?.['providerId'] as string | undefined;
    if (providerId && !this.selectedProvider()) {
      this.store.dispatch(MedicalMessageActions.medicalMessageButtonClicked({ providerId }));
    }
  }

  ionViewWillEnter(): void {
    this.takeProvider();
  }

  protected leave(): void {
    const start = backAnimated({ path: ['/medical-message/start'] });
    this.questions
      .openConfirmQuitProcess()
      .pipe(filter(Boolean))
      .subscribe(() => {
        this.discard();
        this.store.dispatch(this.outlet?.canGoBack() ? back() : start);
      });
  }

  /** What is on its way may still fail to arrive. */
  protected discard(): void {
    if (!this.isOnItsWay()) this.keep(null);
  }

  private startOver(draft?: MedicalMessageDraft): void {
    this.draftId.set(draft ? draft.id : Date.now());
    this.form.reset(draft);
    this.hasAgreed.set(false);
  }

  /** With what was left unsent, unless it was written to another practice. */
  private goOn(providerId?: string): void {
    const drafts = this.drafts() ?? [];
    const latestTo = (id?: string) => drafts.findLast(({ provider }) => provider?.organization.id === id);
    this.startOver(providerId ? (latestTo(providerId) ?? latestTo()) : drafts.at(-1));
  }

  private keep(draft: MedicalMessageDraft | null = this.hasDraft() ? this.form.getRawValue() : null): void {
    this.store.dispatch(MedicalMessageActions.medicalMessageWritten({ id: this.draftId(), draft }));
  }

  /** Never in place of another that the user has chosen meanwhile. */
  private takeProvider(): void {
    const provider = this.selectedProvider();
    const control = this.form.controls.provider;
    if (provider && isMedicalMessageActive(provider) && !control.value) control.setValue(provider);
  }

  protected readonly send = (): void => {
    const { provider, subject, message, attachments } = this.form.getRawValue();
    if (!provider || !this.canSend() || this.status().loading) return;
    this.store.dispatch(
      MedicalMessageActions.sendMedicalMessageClicked({
        medicalMessage: {
          providerId: provider.organization.id,
          subject,
          body: message,
          attachments: attachments.map((item) => ({
            id: item.id,
            type: item.type,
            name: toDossierCard(item, this.texts()).title,
          })),
        },
      }),
    );
  };
}
