import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { inAppBrowserOpen, openExternalAppOrStore } from '@vylo/core/store/core.actions';

/** Partner insurers whose own app serves their host, as the texts write it after "app:". */
const PARTNER_APPS: Readonly<Record<string, () => { type: string }>> = {
  'my.tessan.example': openExternalAppOrStore.openMyTessan,
  'www.duromel.example': openExternalAppOrStore.openDuromel,
};

/** Opens the partner insurer's app, or its page where there is no app. */
@Component({
  selector: 'vylo-app-link',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<a [href]="page()" (click)="open($event)"><ng-content /></a>`,
})
export class RichTextAppLinkComponent {
  private readonly store = inject(Store);
  private readonly isNative = inject(PLATFORM) !== 'web';

  readonly url = input.required<string>();
  protected readonly page = computed(() => `https://${this.url()}`);

  protected open(click: Event): void {
    click.preventDefault();
    const openApp = this.isNative ? PARTNER_APPS[this.url().toLowerCase()] : undefined;
    this.store.dispatch(openApp?.() ?? inAppBrowserOpen({ url: this.page() }));
  }
}
