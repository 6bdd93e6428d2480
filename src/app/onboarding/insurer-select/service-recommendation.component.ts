import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import type { OfferedService } from '@vylo/services/public/service-selectors';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { selectRecommendedServices } from './insurance-select.store';

/** Services that suit what the user wants the app for. */
@Component({
  selector: 'vylo-service-recommendation',
  imports: [ButtonComponent, CardComponent, CardTrackingDirective, IonContent, VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="flex-layout">
        @let text = texts().vyloPlus.userIntent.serviceRecommendation;
        <vylo-plus-header [title]="text.title" [subtitle]="text.subtitle" />
        <p>{{ text.description }}</p>
        @for (service of services(); track service.key) {
          <vylo-card
            vyloCardTracking
            [icon]="service.icon"
            [title]="service.title"
            [description]="service.note"
            (clickCard)="open(service)"
          />
        }
        <vylo-button
          type="secondary"
          [buttonText]="texts().common.buttons.continueToHome"
          (buttonClick)="finish()"
        />
      </div>
    </ion-content>
  `,
})
export class ServiceRecommendationComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly services = this.store.selectSignal(selectRecommendedServices);

  constructor() {
    inject(VyloPlusService).updateHeader({
      nextButton: undefined,
      cancelButton: { textFn: ({ common }) => common.buttons.skip, onClick: () => this.finish() },
    });
  }

  protected open({ startUrl }: OfferedService): void {
    this.finish();
    this.store.dispatch(go({ path: [startUrl] }));
  }

  protected finish(): void {
    this.store.dispatch(InsurerSelectActions.finishInsurerSelectedAction());
  }
}
