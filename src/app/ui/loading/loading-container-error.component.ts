import { ChangeDetectionStrategy, Component } from '@angular/core';

/** What a loading container shows after a failure. */
@Component({
  selector: 'vylo-loading-container-error',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ng-content />`,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class LoadingContainerErrorComponent {}
