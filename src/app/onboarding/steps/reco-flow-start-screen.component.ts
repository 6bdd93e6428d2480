import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { logger } from '@vylo/core/logger/logger';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import type { LoginMode } from '@vylo/identity/public/session.types';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { AccountFooterComponent } from './account-footer.component';
import { stepsToGo } from './inject-steps-to-go';
import { injectStartAccount } from './start-account';
import { StepIntroComponent, type StepIntroText } from './step-intro.component';

/** The steps that are introduced by name when nothing else is missing. */
const TEXTS_OF_STEPS: Partial<
  Record<VyloPlusActionType, keyof Translations['vyloPlus']['start']['singleActionDescription']>
> = {
  CONFIRM_EMAIL: 'CONFIRM_EMAIL',
  PERSONAL_DETAILS: 'PERSONAL_DETAILS',
  LOAD_INSURANCE_DETAIL: 'LOAD_INSURANCE_DETAIL',
  OPTIONAL_LOAD_INSURANCE_DETAIL: 'LOAD_INSURANCE_DETAIL',
  KYC: 'KYC',
  REGISTER: 'REGISTER',
};

/** Says what a service still needs. Without an account everything begins with that. */
@Component({
  selector: 'vylo-start-screen',
  imports: [AccountFooterComponent, ButtonComponent, IonFooter, StepIntroComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-step-intro [icon]="isForProfile ? 'vylo-plus-diamond' : 'vylo-plus-unlock'" [text]="text()" />
    @if (showRegister) {
      <vylo-account-footer [buttonText]="texts().common.actions.start" (account)="startAccount($event)" />
    } @else {
      <ion-footer>
        <vylo-button [buttonText]="texts().common.actions.start" (buttonClick)="relay.finishAction()" />
      </ion-footer>
    }
  `,
})
export class RecoFlowStartScreenComponent {
  private readonly leaveForAccount = injectStartAccount();
  protected readonly relay = inject(VyloPlusService);
  private readonly actions = this.relay.context.vyloPlusActions.filter(
    (action) => action !== VyloPlusActionType.START_SCREEN,
  );

  protected readonly texts = injectTexts();
  protected readonly showRegister = this.actions.includes(VyloPlusActionType.REGISTER);
  protected readonly isForProfile = this.relay.context.serviceFeature === 'Profile.complete';
  protected readonly text = computed((): StepIntroText => {
    const { eyeCatcher, start } = this.texts().vyloPlus;
    const title = this.isForProfile ? eyeCatcher.COMPLETE_PROFILE.title : start.title;
    const step = this.onlyStep();
    if (step) return { title, ...start.singleActionDescription[step] };
    return {
      title,
      subtitle: stepsToGo(this.texts(), this.actions.length),
      description: start.multiActionDescription,
    };
  });

  protected startAccount(mode: LoginMode): void {
    this.leaveForAccount(mode);
    this.relay.finishAction({ dismiss: true });
  }

  private onlyStep() {
    const [action, ...others] = this.actions;
    if (!action || others.length > 0) return undefined;
    const step = TEXTS_OF_STEPS[action];
    if (!step) logger.info(`RecoFlowStartScreen: VyloPlusActionType ${action} not supported`);
    return step;
  }
}
