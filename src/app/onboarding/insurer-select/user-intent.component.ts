import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { UserIntent, UserIntentServiceType, userIntentOptions } from '@vylo/onboarding/public/upgrade-flow';
import { selectInsurer } from '@vylo/profile/public/profile.selectors';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

const SERVICE_TYPES: Partial<Record<UserIntent, UserIntentServiceType>> = {
  [UserIntent.SELF_HELP_ACUTE_SYMPTOMS]: UserIntentServiceType.SELF_SERVICE,
  [UserIntent.PROFESSIONAL_HELP_FOR_ILLNESS]: UserIntentServiceType.PROFESSIONAL_SERVICE,
};

/** What the user wants the app for. */
@Component({
  selector: 'vylo-user-intent',
  imports: [ButtonComponent, IonContent, ListItemComponent, PlaceholderPipe, VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="flex-layout">
        @let text = texts().vyloPlus.userIntent;
        <vylo-plus-header [title]="text.title" [subtitle]="text.subtitle" />
        @if (insurer(); as insurer) {
          <p>
            {{ texts().vyloPlus.insuranceSelect.chosen | placeholder: { insurer: insurer.name } }}
            <button type="button" class="text-link" (click)="changeInsurer()">
              {{ texts().common.actions.change }}
            </button>
          </p>
        }
        <p>{{ text.description }}</p>
        <div>
          @for (option of options; track option.value) {
            <vylo-list-item
              [icon]="option.icon"
              [label]="text.medicalSpecificationReasons[option.value]"
              (click)="select(option.value)"
            />
          }
          <vylo-list-item icon="vylo-essential-more" [label]="text.otherOption" (click)="write()" />
        </div>
        <vylo-button type="secondary" [buttonText]="texts().common.buttons.skip" (buttonClick)="skip()" />
      </div>
    </ion-content>
  `,
})
export class UserIntentComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly options = userIntentOptions;
  protected readonly insurer = this.store.selectSignal(selectInsurer);

  constructor() {
    this.relay.updateHeader({
      nextButton: undefined,
      cancelButton: { textFn: ({ common }) => common.buttons.skip, onClick: () => this.skip() },
    });
  }

  protected changeInsurer(): void {
    this.relay.updateHeader({ cancelButton: undefined });
    this.store.dispatch(InsurerSelectActions.insurerRejected());
  }

  protected select(intent: UserIntent): void {
    this.store.dispatch(InsurerSelectActions.userIntentSelected({ serviceType: SERVICE_TYPES[intent] }));
  }

  protected write(): void {
    this.store.dispatch(InsurerSelectActions.userCommentOptionSelected());
  }

  protected skip(): void {
    this.store.dispatch(InsurerSelectActions.userIntentSkipped());
  }
}
