import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The buttons at the end of a result page. */
@Component({
  selector: 'vylo-page-result-footer',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<ng-content />`,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class PageResultFooterComponent {}
