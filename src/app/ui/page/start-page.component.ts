import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PageToolbarComponent } from './page-toolbar.component';

/** The page before a service: what it is good for, and at the bottom the buttons that lead on. */
@Component({
  selector: 'vylo-start-page',
  imports: [IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" />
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
export class StartPageComponent {}
