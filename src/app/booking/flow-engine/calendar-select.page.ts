import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { filter } from 'rxjs/operators';
import { SlotCalendarComponent } from '../calendar/slot-calendar.component';
import { FlowEngineActions } from '../public/flow-engine.actions';
import { selectOptions } from '../public/flow-engine.store';
import { GenericStepDirective } from './generic-step.directive';

/** A free slot of any month. The step itself brings none: the page asks for each month that it shows. */
@Component({
  selector: 'vylo-generic-calendar-select',
  imports: [ButtonComponent, PageFrameComponent, SlotCalendarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/doctor/search"
      confirmClose
      [title]="step.data()?.title"
      [isBusy]="step.loading()"
      (leave)="step.abortFlow()"
    >
      <h2>{{ texts().doctor.appointment.goschedule.timeslot.selectTimeslot }}</h2>
      <vylo-slot-calendar
        #calendar
        [slots]="options()"
        [movedFrom]="step.moved()?.start"
        (monthNeeded)="load($event)"
      />
      <vylo-button
        [buttonText]="texts().common.actions.continue"
        [disabled]="!calendar.slot()"
        [loading]="step.loading()"
        (buttonClick)="goOn(calendar.slot())"
      />
    </vylo-page-frame>
  `,
})
export class GenericCalendarSelectPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly calendar = viewChild.required(SlotCalendarComponent);

  protected readonly step = inject<GenericStepDirective<'CALENDAR_SELECT'>>(GenericStepDirective);
  protected readonly texts = injectTexts();
  protected readonly options = this.store.selectSignal(selectOptions);

  constructor() {
    // The chosen slot was gone, so the step comes again while its page is open.
    inject(Actions)
      .pipe(
        ofType(FlowEngineActions.stepStarted),
        filter(({ flow }) => flow.step.stepId === this.step.stepId),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.load(this.calendar().month()));
  }

  ionViewWillEnter(): void {
    this.load(this.calendar().month());
  }

  protected load(month: string): void {
    this.store.dispatch(FlowEngineActions.refreshStepOptions({ stepId: this.step.stepId, month }));
  }

  protected goOn(answer: string | undefined): void {
    if (answer) this.step.completeStep({ answer });
  }
}
