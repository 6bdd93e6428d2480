/*
 * Changes the stored profile on purpose, to bring about states that otherwise take a merger of
 * insurers or the turn of a year. The profile comes in as an input, and the changes leave through
 * a single store action, so the card shows a new value once the parent passes the updated profile
 * down again. The confirmation and tracking group parts are drawn only for users who are not
 * logged in.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Store } from '@ngrx/store';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { subYears } from 'date-fns/subYears';

/** An insurer that another one took over. */
const REMOVED_INSURER = '1569';
/** Milliseconds until the change is stored. */
const TIME_TO_SAVE = 2000;

/** Puts the profile that lies on the device into states that are hard to reach. */
@Component({
  selector: 'vylo-debug-actions',
  imports: [ButtonComponent, CardComponent, InputComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card title="Debug Actions">
      <div class="stack">
        <h3>Outdated Insurance</h3>
        <p>
          Case: When insurers are bought by others and merged, we remove them. Users with that insurance need
          to be migrated.
        </p>
        <vylo-button
          type="secondary"
          [buttonText]="'Insurer ' + removedInsurer + ' (DEBUG)'"
          (buttonClick)="outdateInsurer()"
        />
        @if (!isLoggedIn()) {
          <h3>Confirm insurance in new year (preview user)</h3>
          <p>last confirmation: {{ profile().basicInsurance?.confirmed }}</p>
          <p>
            Case: Every year, we ask to confirm insurance. This resets the date to the past year (for preview:
            locally, for registered: in the backend)
          </p>
          <vylo-button
            type="secondary"
            buttonText="Reset Confirmation (DEBUG)"
            [disabled]="!profile().basicInsurance?.confirmed"
            (buttonClick)="resetConfirmation()"
          />
          <vylo-input
            label="Tracking Group ID"
            infoText="0 to 100, or -1"
            [formControl]="trackingGroupId"
            (vyloBlur)="saveTrackingGroup()"
          />
        }
      </div>
    </vylo-card>
  `,
})
export class DebugActionsComponent {
  private readonly app = inject(NativeAppService);
  private readonly platform = inject(PLATFORM);
  private readonly store = inject(Store);

  readonly profile = input.required<UserProfile>();

  /**
   * Narrows the profile to the one number the effect depends on. A profile that changes elsewhere
   * yields the same number, so the effect does not run and half-typed text in the field survives.
   */
  private readonly storedGroup = computed(() => this.profile().trackingGroupId);
  protected readonly isLoggedIn = this.store.selectSignal(selectIsLoggedIn);
  protected readonly removedInsurer = REMOVED_INSURER;
  protected readonly trackingGroupId = new FormControl('', { nonNullable: true });

  constructor() {
    // A required input cannot be read while the constructor runs; the effect runs later, when it
    // is set. Group 0 becomes the text 0, and only a missing group empties the field.
    effect(() => this.trackingGroupId.setValue(this.storedGroup()?.toString() ?? ''));
  }

  /** The next start brings the insurer up to date. */
  protected outdateInsurer(): void {
    // Copies the present insurance first, so card, model and confirmation date stay and only the
    // insurer differs. Without any insurance, the spread adds nothing and the insurer id stands
    // alone.
    this.update({ basicInsurance: { ...this.profile().basicInsurance, insurerId: REMOVED_INSURER } });
    // Leaving at once could cut off the storing. The timer is not bound to the component, so it
    // fires even if the user has left the page by then.
    setTimeout(() => {
      // Only Android lets an app close itself.
      if (this.platform === 'android') void this.app.exit();
      else location.reload();
    }, TIME_TO_SAVE);
  }

  protected resetConfirmation(): void {
    const { basicInsurance } = this.profile();
    if (!basicInsurance?.confirmed) return;
    // Counts back from the stored date, not from today, so each press takes off another year. A
    // leap day is clamped: 29 February 2028 becomes 28 February 2027.
    const confirmed = subYears(new Date(basicInsurance.confirmed), 1).toISOString();
    this.update({ basicInsurance: { ...basicInsurance, confirmed } });
  }

  protected saveTrackingGroup(): void {
    const text = this.trackingGroupId.value.trim();
    // Takes -1 and whole numbers from 0 to 100: 40 passes, while 101, 4.5 and an empty field do
    // not. A refused text is not stored, but it stays in the field.
    if (/^(-1|\d{1,2}|100)$/.test(text)) this.update({ trackingGroupId: Number(text) });
  }

  private update(userProfile: Partial<UserProfile>): void {
    this.store.dispatch(ProfileActions.updateLocalGuestUserProfile({ userProfile }));
  }
}
