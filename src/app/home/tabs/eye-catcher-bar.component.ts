import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { selectRecoFlowEyeCatcher } from '@vylo/onboarding/public/reco-flow.store';
import type { EyeCatcherType } from '@vylo/onboarding/public/upgrade-flow';
import { EyeCatcherButtonComponent } from '@vylo/onboarding/widgets/eye-catcher-button.component';
import { timer } from 'rxjs';
import { audit, tap } from 'rxjs/operators';

/** Milliseconds. The first invitation comes soon, every other lets the user be for a while. */
const FIRST_PAUSE = 5_000;
const PAUSE = 300_000;

/** Invites the user to the next step of the registration, now and then. */
@Component({
  selector: 'vylo-eye-catcher-bar',
  imports: [EyeCatcherButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-eye-catcher-button [type]="eyeCatcherFinal()" />`,
})
export class EyeCatcherBarComponent {
  private readonly store = inject(Store);
  private isInitialEyeCatcher = true;

  protected readonly eyeCatcherFinal = signal<EyeCatcherType | undefined>(undefined);

  constructor() {
    this.store
      .select(selectRecoFlowEyeCatcher)
      .pipe(
        tap(() => this.eyeCatcherFinal.set(undefined)),
        // What comes meanwhile takes the place of what waits, and does not make it wait longer.
        audit(() => timer(this.isInitialEyeCatcher ? FIRST_PAUSE : PAUSE)),
        takeUntilDestroyed(),
      )
      .subscribe((type) => {
        this.eyeCatcherFinal.set(type);
        if (type) this.isInitialEyeCatcher = false;
      });
  }
}
