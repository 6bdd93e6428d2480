import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { GONE } from '@vylo/core/request/gone';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** What is shown after a failure: its own content, or else that the data is missing, and a way to ask again or elsewhere. */
@Component({
  selector: 'vylo-loading-container-error',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ng-content>
      @if (isGone()) {
        <p>{{ texts().common.error.gone }}</p>
        <vylo-button
          type="secondary"
          buttonRouterLink="/page/home"
          routerDirection="root"
          [buttonText]="texts().common.actions.toHome"
        />
      } @else {
        <p [innerHTML]="text() ?? texts().common.error.dataLoadingError"></p>
        <vylo-button
          type="secondary"
          [buttonText]="texts().common.actions.retry"
          (buttonClick)="retry.emit()"
        />
      }
    </ng-content>
  `,
  // Not a part of it: what comes inside something else isn't said by every screen reader.
  host: { role: 'alert' },
  styles: `
    :host {
      display: block;
    }
  `,
})
export class LoadingContainerErrorComponent {
  protected readonly texts = injectTexts();

  /** Of the request that failed. */
  readonly error = input<unknown>();
  /** Markup, where there is more to say than that the data is missing. */
  readonly text = input<string>();
  readonly retry = output();

  protected readonly isGone = computed(() => this.error() === GONE);
}
