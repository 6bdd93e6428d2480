import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PageToolbarComponent } from './page-toolbar.component';

/** A page that says something, and at the bottom the buttons that lead on. */
@Component({
  selector: 'vylo-page-frame',
  imports: [IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar [defaultHref]="defaultHref()" [title]="title()" />
    <ion-content>
      <main class="flex-layout"><ng-content /></main>
    </ion-content>
    <ion-footer><ng-content select="vylo-button" /></ion-footer>
  `,
  // Header, content and footer are parts of the page's column.
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PageFrameComponent {
  readonly title = input<string>();
  /** Where back leads a user who entered the app on this page. Without it there is no way back. */
  readonly defaultHref = input<string>();
}
