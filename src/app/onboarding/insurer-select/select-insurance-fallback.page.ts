import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { HelloPageActions } from '@vylo/onboarding/public/insurer-select.actions';
import { selectInsuranceId } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { first } from 'rxjs/operators';
import { WaitingComponent } from './waiting.component';

/** Lies below the insurer choice after a login, and leads on once there is an insurer. */
@Component({
  selector: 'vylo-select-insurance-fallback',
  imports: [ButtonComponent, WaitingComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-waiting>
      <!-- Comes to light when the choice could not open, or was left because nothing could be saved. -->
      @defer (on timer(3s)) {
        <div class="fade-in">
          <vylo-button [buttonText]="texts().vyloPlus.insuranceSelect.choose" (buttonClick)="ask()" />
          <vylo-button
            type="transparent"
            [buttonText]="texts().common.buttons.continueToHome"
            (buttonClick)="leave()"
          />
        </div>
      }
    </vylo-waiting>
  `,
})
export class SelectInsuranceFallbackPage implements ViewWillEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  constructor() {
    this.store
      .select(selectInsuranceId)
      .pipe(first(Boolean), takeUntilDestroyed())
      .subscribe(() => this.leave());
  }

  ionViewWillEnter(): void {
    this.ask();
  }

  protected ask(): void {
    this.store.dispatch(HelloPageActions.selectInsuranceFallbackPageEntered());
  }

  protected leave(): void {
    this.store.dispatch(goHomeOrToPendingRedirects());
  }
}
