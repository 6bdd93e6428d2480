import { NgComponentOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  Injector,
  type OnInit,
  type Type,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { KeyboardService } from '@vylo/core/device/keyboard.service';
import { logger } from '@vylo/core/logger/logger';
import { injectTexts } from '@vylo/core/texts/texts';
import { RecoFlowActions } from '@vylo/onboarding/public/reco-flow.actions';
import { VyloPlusActionType, type VyloPlusStepResult } from '@vylo/onboarding/public/upgrade-flow';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { StepBarComponent } from '@vylo/ui/page/step-bar.component';
import { concat, of } from 'rxjs';
import { delay, switchMap } from 'rxjs/operators';
import { VyloPlusService } from './vylo-plus.service';

export interface VyloPlusModalStep {
  action: VyloPlusActionType;
  component: Type<unknown>;
  isOptional?: boolean;
}

interface ShownStep extends VyloPlusModalStep {
  relay: VyloPlusService;
  injector: Injector;
}

/** Milliseconds in which a tap is still meant for what stood there before. */
const TIME_TO_SEE = 800;

/** Walks the user through what a service still needs, one step after the other. */
@Component({
  selector: 'vylo-vylo-plus-modal',
  imports: [
    ButtonComponent,
    EmergencyLineComponent,
    IonHeader,
    IonToolbar,
    NgComponentOutlet,
    StepBarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './vylo-plus-modal.component.html',
  styleUrl: './vylo-plus-modal.component.scss',
  host: { '[class.untouchable]': 'hasJustAppeared()' },
})
export class VyloPlusModalComponent implements OnInit {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly keyboard = inject(KeyboardService);
  private readonly store = inject(Store);

  readonly steps = input.required<readonly VyloPlusModalStep[]>();
  readonly canDismiss = input(false);
  readonly serviceFeature = input<string>();

  private readonly vyloPlusActions = computed(() => this.steps().map(({ action }) => action));
  private readonly countedActions = computed((): readonly VyloPlusActionType[] =>
    this.vyloPlusActions().filter((action) => action !== VyloPlusActionType.START_SCREEN),
  );

  protected readonly texts = injectTexts();
  protected readonly shown = signal<ShownStep | undefined>(undefined);
  protected readonly numberOfSteps = computed(() => this.countedActions().length);
  /** Counted from 1; 0 while the flow is introduced. */
  protected readonly currentStep = computed(() => {
    const action = this.shown()?.action;
    return action ? this.countedActions().indexOf(action) + 1 : 0;
  });

  /** Every page of every step says its buttons for the header as it appears. */
  protected readonly hasJustAppeared = toSignal(
    toObservable(computed(() => this.shown()?.relay.headerConfig())).pipe(
      switchMap(() => concat(of(true), of(false).pipe(delay(TIME_TO_SEE)))),
    ),
  );

  ngOnInit(): void {
    const [action, ...others] = this.vyloPlusActions();
    if (action) this.store.dispatch(RecoFlowActions.recoFlowStarted({ action, steps: 1 + others.length }));
    this.show(0);
    void this.keyboard.hideAccessoryBar();
  }

  /** However the modal closes: a step that has not finished learns that the user left it. */
  ionViewWillLeave(): void {
    this.shown()?.relay.cancelAction();
    void this.keyboard.showAccessoryBar();
  }

  protected cancel(): void {
    const cancelButton = this.shown()?.relay.headerConfig().cancelButton;
    if (cancelButton?.onClick) cancelButton.onClick();
    else this.leave();
  }

  protected leave(): void {
    this.close({ dismiss: true });
  }

  private show(index: number): void {
    const step = this.steps()[index];
    if (!step) return;
    const { action, isOptional } = step;
    const relay = new VyloPlusService(
      { vyloPlusActions: this.vyloPlusActions(), serviceFeature: this.serviceFeature(), isOptional },
      this.shown()?.relay.headerConfig(),
    );
    const isLast = index === this.steps().length - 1;
    relay.actionFinished$.subscribe((result) =>
      result.dismiss || isLast ? this.close(result) : this.show(index + 1),
    );
    const providers = [{ provide: VyloPlusService, useValue: relay }];
    this.shown.set({ ...step, relay, injector: Injector.create({ providers, parent: this.injector }) });
    trackStep(action);
  }

  /** The modal around this element and no other, even while it is opening. */
  private close(result: VyloPlusStepResult): void {
    this.element
      .closest('ion-modal')
      ?.dismiss(result)
      .catch((error: unknown) => logger.error('close failed', error));
  }
}

function trackStep(action: VyloPlusActionType): void {
  trackUiEvent({
    element: null,
    schema: {
      trigger: 'display',
      label: `onboarding_${action}`,
      component: 'navigation',
      component_event: 'navigation_state',
      start_state: 'hidden',
      end_state: 'visible',
    },
  });
}
