import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { strideoResendEmailActionLinkClicked } from '@vylo/core/store/core.actions';

/** Something to do instead of a page to see. An unknown name does nothing. */
@Component({
  selector: 'vylo-action-link',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<a role="button" tabindex="0" (click)="act()" (keydown.enter)="act()"><ng-content /></a>`,
})
export class RichTextActionLinkComponent {
  private readonly store = inject(Store);

  readonly url = input.required<string>();

  protected act(): void {
    if (this.url() === 'strideo.resend.email') this.store.dispatch(strideoResendEmailActionLinkClicked());
  }
}
