import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { ProfileActions } from './public/profile.actions';
import { selectProfileRequestState } from './public/profile.store';

/** In place of a profile that has not come: who sees no answers gives them again, and overwrites those that are there. */
@Component({
  selector: 'vylo-missing-profile',
  imports: [ButtonComponent, SkeletonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (request().error) {
      <p role="alert">{{ texts().common.error.dataLoadingError }}</p>
      <vylo-button [buttonText]="texts().common.actions.retry" (buttonClick)="retry()" />
    } @else {
      <vylo-skeleton layout="card" [repeat]="2" />
    }
  `,
  host: { class: 'stack' },
})
export class MissingProfileComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectProfileRequestState);

  protected retry(): void {
    this.store.dispatch(ProfileActions.loadUserProfileClicked());
  }
}
