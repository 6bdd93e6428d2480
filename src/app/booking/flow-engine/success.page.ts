import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { personOf } from '@vylo/profile/public/person';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { consultationChip } from '../consultation-chip';
import { mapFlowSummaryToCommonAppointment } from '../public/appointment-mappers';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { selectBookedSummary, selectInitialRoute, selectThirdPerson } from '../public/flow-engine.store';
import { AppointmentInShortComponent } from '../widgets/appointment-in-short.component';
import { GenericStepDirective } from './generic-step.directive';

/** The appointment is booked, or moved. */
@Component({
  selector: 'vylo-generic-success',
  imports: [
    AppointmentInShortComponent,
    BlockBackDirective,
    ButtonComponent,
    PageFrameComponent,
    PageResultContentComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-frame [title]="step.data()?.title" vyloBlockBack (backPress)="goBack()">
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-confirmation"
        [title]="step.data()?.bodyTitle"
        [text]="text()"
        [pushRequestText]="
          step.data()?.showPushInfo ? texts().common.messages.activatePushForAppointments : undefined
        "
      >
        @if (summary(); as summary) {
          <vylo-appointment-in-short
            answer
            [start]="summary.start"
            [address]="toCard(summary).address"
            [consultation]="consultation()"
            [patient]="patient()"
          />
        }
      </vylo-page-result-content>
      <vylo-button
        buttonRouterLink="/page/dossier"
        routerDirection="root"
        [buttonText]="texts().common.actions.toDossier"
      />
      @if (wayBack(); as text) {
        <vylo-button type="secondary" [buttonText]="text" (buttonClick)="goBack()" />
      }
    </vylo-page-frame>
  `,
})
export class GenericSuccessPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly initialRoute = this.store.selectSignal(selectInitialRoute);
  private readonly thirdPerson = this.store.selectSignal(selectThirdPerson);

  protected readonly step = inject<GenericStepDirective<'SUCCESS'>>(GenericStepDirective);
  protected readonly texts = injectTexts();
  protected readonly summary = this.store.selectSignal(selectBookedSummary);
  protected readonly consultation = computed(() => consultationChip(this.summary(), this.texts())?.text);
  protected readonly patient = computed(() => personOf(this.thirdPerson()));
  protected readonly toCard = mapFlowSummaryToCommonAppointment;
  protected readonly text = computed(() => {
    const hint = this.step.moved() && this.texts().common.appointments.changeInCalendar;
    return [this.step.data()?.bodyText, hint].filter(Boolean).join('<br><br>');
  });

  /** The backend's text speaks of the doctor from whose page the user came. */
  protected readonly wayBack = computed(() => {
    const text = this.step.data()?.closeButtonText;
    const isFromDoctor = this.initialRoute().includes('/doctor/list');
    return text && !isFromDoctor ? this.texts().common.actions.toAppointmentOverview : text;
  });

  ionViewWillEnter(): void {
    this.store.dispatch(FlowEngineActions.successPageEntered());
  }

  protected goBack(): void {
    this.store.dispatch(go({ path: [this.initialRoute()] }));
  }
}
