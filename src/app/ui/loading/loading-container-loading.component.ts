import { ChangeDetectionStrategy, Component } from '@angular/core';

/** What a loading container shows while it waits. */
@Component({
  selector: 'vylo-loading-container-loading',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ng-content />`,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class LoadingContainerLoadingComponent {}
