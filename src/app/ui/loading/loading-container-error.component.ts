import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** What is shown after a failure: its own content, or else that the data is missing, and a way to ask again. */
@Component({
  selector: 'vylo-loading-container-error',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ng-content>
      <p role="alert">{{ texts().common.error.dataLoadingError }}</p>
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.retry"
        (buttonClick)="retry.emit()"
      />
    </ng-content>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class LoadingContainerErrorComponent {
  protected readonly texts = injectTexts();

  readonly retry = output();
}
