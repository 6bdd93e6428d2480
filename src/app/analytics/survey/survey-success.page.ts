import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** Thanks for the answers. */
@Component({
  selector: 'vylo-customer-satisfaction',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let success = texts().customerSatisfactionSurvey.success;
    <vylo-page-frame>
      <vylo-page-result-content
        bigTitle
        showEmailToggle
        icon="vylo-admin-confirmation"
        [title]="success.title"
        [text]="success.body"
        [pushRequestText]="success.activateNotificationsHint"
      />
      <vylo-button [buttonText]="texts().common.actions.close" (buttonClick)="close()" />
    </vylo-page-frame>
  `,
})
export class SurveySuccessPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  protected close(): void {
    this.store.dispatch(backAnimated({ path: ['/page/home'] }));
  }
}
