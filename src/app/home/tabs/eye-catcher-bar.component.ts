import { ChangeDetectionStrategy, Component, NgZone, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { selectRecoFlowEyeCatcher } from '@vylo/onboarding/public/reco-flow.store';
import type { EyeCatcherType } from '@vylo/onboarding/public/upgrade-flow';
import { getEyeCatcherConfig } from '@vylo/onboarding/widgets/eye-catcher-config';
import { EyeCatcherComponent } from '@vylo/onboarding/widgets/eye-catcher.component';
import { Observable } from 'rxjs';
import { audit, tap } from 'rxjs/operators';

/** Milliseconds. The first invitation comes soon, every other lets the user be for a while. */
const FIRST_PAUSE = 5_000;
const PAUSE = 300_000;
/** So long a finger may still be on its way to what lay there before. */
const REST = 600;

/** Invites the user to the next step of the registration, now and then. */
@Component({
  selector: 'vylo-eye-catcher-bar',
  imports: [EyeCatcherComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (eyeCatcherFinal(); as type) {
      <button
        type="button"
        animate.enter="-entering"
        animate.leave="-leaving"
        [disabled]="isRising()"
        (click)="accept(type)"
      >
        <vylo-eye-catcher [eyeCatcherConfig]="getEyeCatcherConfig(type)" />
      </button>
    }
  `,
  styleUrl: './eye-catcher-bar.component.scss',
})
export class EyeCatcherBarComponent {
  private readonly store = inject(Store);
  private readonly zone = inject(NgZone);
  private isInitialEyeCatcher = true;

  protected readonly eyeCatcherFinal = signal<EyeCatcherType | undefined>(undefined);
  protected readonly isRising = signal(false);
  protected readonly getEyeCatcherConfig = getEyeCatcherConfig;

  constructor() {
    this.store
      .select(selectRecoFlowEyeCatcher)
      .pipe(
        tap(() => this.eyeCatcherFinal.set(undefined)),
        // What comes meanwhile takes the place of what waits, and does not make it wait longer.
        audit(() => this.wait(this.isInitialEyeCatcher ? FIRST_PAUSE : PAUSE)),
        takeUntilDestroyed(),
      )
      .subscribe((type) => {
        this.eyeCatcherFinal.set(type);
        this.isRising.set(true);
        setTimeout(() => this.isRising.set(false), REST);
        if (type) this.isInitialEyeCatcher = false;
      });
  }

  protected accept(type: EyeCatcherType): void {
    const action = getEyeCatcherConfig(type).dispatchActionOnClick?.();
    if (action) this.store.dispatch(action);
  }

  /** Outside the zone: such a long wait must not make the app look busy. */
  private wait(milliseconds: number): Observable<void> {
    return new Observable((subscriber) =>
      this.zone.runOutsideAngular(() => {
        const timer = setTimeout(() => subscriber.next(), milliseconds);
        return () => clearTimeout(timer);
      }),
    );
  }
}
