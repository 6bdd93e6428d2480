import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';

/** Invites a user to give what services still ask for. */
@Component({
  selector: 'vylo-complete-profile-info',
  imports: [ButtonComponent, CardComponent, VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let text = texts().vyloPlus.eyeCatcher.COMPLETE_PROFILE;
    <vylo-card>
      <div class="stack">
        <vylo-plus-header [title]="text.title" [subtitle]="text.subtitle" />
        <p>{{ text.description }}</p>
        <vylo-button [buttonText]="texts().common.actions.start" (buttonClick)="start()" />
      </div>
    </vylo-card>
  `,
})
export class CompleteProfileInfoComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected start(): void {
    this.store.dispatch(ProfileActions.completeProfileClicked());
  }
}
