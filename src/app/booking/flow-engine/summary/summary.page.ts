import { ChangeDetectionStrategy, Component, type OnDestroy, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { showTimeZoneWarning } from '@vylo/core/dates/relative-date-utils';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import { selectPerson, selectProfile } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { RadioGroupComponent } from '@vylo/ui/choices/radio-group.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { map } from 'rxjs/operators';
import { consultationChip } from '../../consultation-chip';
import {
  mapFlowSummaryToCommonAppointment,
  mapGenericAppointmentToUserProfile,
} from '../../public/appointment-mappers';
import { selectFlowType } from '../../public/flow-engine.store';
import { getFlowTypesByKind } from '../../public/generic-booking-registry';
import { AppointmentCardLargeComponent } from '../../widgets/appointment-card-large.component';
import { AppointmentUserProfileCardComponent } from '../../widgets/appointment-user-profile-card.component';
import { GenericStepDirective } from '../generic-step.directive';
import { SummaryPersonComponent } from './summary-person.component';
import { MAX_COMMENT_LENGTH, createSummaryForm, otherPatient, toSummaryAnswer } from './summary-form';

/** What is about to be booked, what the provider still wants to know, and the button that books. */
@Component({
  selector: 'vylo-generic-summary',
  imports: [
    AppointmentCardLargeComponent,
    AppointmentUserProfileCardComponent,
    BlockBackDirective,
    ButtonComponent,
    CardComponent,
    CheckboxComponent,
    HyperlinkPipe,
    LegalAgreementComponent,
    NoticeComponent,
    PageFrameComponent,
    ProvidedByComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    SummaryPersonComponent,
    TextareaComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  templateUrl: './summary.page.html',
})
export class GenericSummaryPage implements OnDestroy {
  private readonly store = inject(Store);
  private readonly flowType = this.store.selectSignal(selectFlowType);

  protected readonly step = inject<GenericStepDirective<'SUMMARY'>>(GenericStepDirective);
  protected readonly texts = injectTexts();
  protected readonly escapeHtml = escapeHtml;
  protected readonly toPatient = mapGenericAppointmentToUserProfile;
  protected readonly showTimeZoneWarning = showTimeZoneWarning();
  protected readonly maxCommentLength = MAX_COMMENT_LENGTH;
  protected readonly profile = this.store.selectSignal(selectProfile);

  protected readonly form = createSummaryForm(
    this.step.data()?.summary,
    this.profile(),
    otherPatient(this.step.moved(), this.store.selectSignal(selectPerson)()),
    this.step.moved()?.description,
  );
  /** Where nobody else can be chosen, people are only asked for what lacks or is wrong. */
  protected readonly isPersonWrong =
    this.form.controls.userNewDataForm.invalid || this.form.controls.thirdPersonForm.invalid;
  private readonly value = toSignal(this.form.valueChanges.pipe(map(() => this.form.getRawValue())), {
    initialValue: this.form.getRawValue(),
  });
  protected readonly isForOther = computed(() => this.value().bookingForThirdPerson);

  protected readonly hasAgreed = signal(false);
  protected readonly hasAcceptedTerms = signal(false);
  protected readonly hasAcceptedConditions = signal(false);

  protected readonly appointment = computed(() => {
    const summary = this.step.data()?.summary;
    return summary && mapFlowSummaryToCommonAppointment(summary);
  });
  protected readonly chip = computed(() => consultationChip(this.step.data()?.summary, this.texts()));
  /** Who only moves an appointment has agreed to all that before. */
  protected readonly isNew = computed(() =>
    getFlowTypesByKind().create.some((type) => type === this.flowType()),
  );
  protected readonly canContinue = computed(() => {
    const { vyloTermsAndCondition, externalTermsAndCondition, summary } = this.step.data() ?? {};
    return (
      Boolean(this.value()) &&
      this.form.valid &&
      (!this.isNew() || !vyloTermsAndCondition || this.hasAgreed()) &&
      (!this.isNew() || !externalTermsAndCondition || this.hasAcceptedTerms()) &&
      (!summary?.preBookConditions || this.hasAcceptedConditions())
    );
  });

  constructor() {
    this.form.patchValue(this.step.loadStepData());
  }

  protected goOn(): void {
    this.step.completeStep(toSummaryAnswer(this.form));
  }

  ngOnDestroy(): void {
    this.step.saveStepData(this.form.getRawValue());
  }
}
