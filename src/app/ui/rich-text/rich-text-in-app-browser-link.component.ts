import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';

@Component({
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<a [href]="url()" (click)="open($event)"><ng-content /></a>`,
})
export class RichTextInAppBrowserLinkComponent {
  private readonly store = inject(Store);

  readonly url = input.required<string>();

  protected open(click: Event): void {
    click.preventDefault();
    this.store.dispatch(inAppBrowserOpen({ url: this.url() }));
  }
}
