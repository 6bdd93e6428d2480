import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import { selectKycStatus } from '@vylo/profile/public/profile.selectors';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { KycStatus } from '@vylo/profile/public/user-profile';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { VyloPlusService } from '../../upgrade/vylo-plus.service';
import { injectStepsToGo } from '../inject-steps-to-go';
import { routeFromUrl } from '../route-from-url';
import { StepIntroComponent } from '../step-intro.component';

/** Leads to the identity check of the outside provider. */
@Component({
  selector: 'vylo-kyc',
  imports: [ButtonComponent, IonFooter, StepIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-step-intro
      [icon]="isPending() ? 'vylo-plus-hourglass' : 'vylo-plus-profile-circle'"
      [text]="text()"
    />
    <ion-footer>
      @let actions = texts().common.actions;
      @if (isPending()) {
        <vylo-button [buttonText]="actions.close" (buttonClick)="leave()" />
      } @else {
        <vylo-button [buttonText]="actions.start" (buttonClick)="startKyc()" />
      }
    </ion-footer>
  `,
})
export class KycComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly router = inject(Router);
  private readonly store = inject(Store);
  private readonly kycStatus = this.store.selectSignal(selectKycStatus);
  private readonly stepsToGo = injectStepsToGo(VyloPlusActionType.KYC);
  private isStarted = false;

  protected readonly texts = injectTexts();
  protected readonly isPending = computed(() => this.kycStatus() === KycStatus.PENDING);
  protected readonly text = computed(() => {
    const { kycPending, start } = this.texts().vyloPlus;
    return this.isPending()
      ? { title: start.title, ...kycPending, description: this.texts().auth.kyc.manualVerification }
      : { title: this.stepsToGo(), ...start.singleActionDescription.KYC };
  });

  constructor() {
    this.relay.updateHeader({
      nextButton: {
        textFn: ({ common }) => common.actions.start,
        disabled: this.isPending,
        onClick: () => this.startKyc(),
      },
    });
    inject(InAppBrowserService)
      .browserFinishedSubject$.pipe(takeUntilDestroyed())
      .subscribe(() => this.store.dispatch(KycActions.checkKycTransaction()));
    this.store
      .select(selectKycStatus)
      .pipe(takeUntilDestroyed())
      .subscribe((status) => this.follow(status));
  }

  protected leave(): void {
    this.relay.finishAction({ dismiss: true });
  }

  /** Only once: a second start would replace the check that has just begun. */
  protected startKyc(): void {
    if (this.isStarted) return;
    this.isStarted = true;
    const redirectUrl = routeFromUrl(this.router, this.relay.context.serviceFeature);
    this.store.dispatch(KycActions.kycFromRecoFlowStarted({ redirectUrl }));
    this.leave();
  }

  private follow(status: KycStatus | undefined): void {
    if (status === KycStatus.VERIFIED) this.relay.finishAction();
    else if (status !== KycStatus.PENDING && this.isIntroduced()) this.startKyc();
  }

  /** The start screen before has said it all. */
  private isIntroduced(): boolean {
    const [first, ...others] = this.relay.context.vyloPlusActions;
    return first === VyloPlusActionType.START_SCREEN && others.length === 1;
  }
}
