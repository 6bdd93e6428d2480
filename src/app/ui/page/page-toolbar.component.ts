import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import type { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CloseButtonComponent } from '@vylo/ui/buttons/close-button.component';
import { CollapseTitleDirective } from '@vylo/ui/directives/collapse-title.directive';
import { BackButtonComponent } from './back-button.component';

/** The head of an ordinary page: the way back, the title, and the way out of the feature. */
@Component({
  selector: 'vylo-page-toolbar',
  imports: [
    BackButtonComponent,
    CloseButtonComponent,
    CollapseTitleDirective,
    IonButtons,
    IonHeader,
    IonTitle,
    IonToolbar,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><vylo-back-button [defaultHref]="defaultHref()" /></ion-buttons>
        <ion-title vyloCollapseTitle [title]="title()" [ionContent]="ionContent()">{{ title() }}</ion-title>
        @if (isClosable()) {
          <ion-buttons slot="end"><vylo-close-button /></ion-buttons>
        }
      </ion-toolbar>
    </ion-header>
  `,
  // The header itself is a part of the page's column.
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PageToolbarComponent {
  readonly title = input.required<string>();
  /** Where back leads a user who entered the app on this page. */
  readonly defaultHref = input.required<string>();
  /** The page's content, with which the title scrolls. */
  readonly ionContent = input.required<IonContent>();
  readonly isClosable = input(true, { transform: booleanAttribute });
}
