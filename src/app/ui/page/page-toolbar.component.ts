import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import type { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { injectTexts } from '@vylo/core/texts/texts';
import { CloseButtonComponent } from '@vylo/ui/buttons/close-button.component';
import { CollapseTitleDirective } from '@vylo/ui/directives/collapse-title.directive';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { BackButtonComponent } from './back-button.component';

/**
 * The head of an ordinary page: the way back, the title, and the way out of the feature.
 * What stands inside the element takes the middle of the toolbar, such as a step bar.
 */
@Component({
  selector: 'vylo-page-toolbar',
  imports: [
    BackButtonComponent,
    CloseButtonComponent,
    CollapseTitleDirective,
    IconComponent,
    IonButtons,
    IonHeader,
    IonTitle,
    IonToolbar,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './page-toolbar.component.html',
  // The header itself is a part of the page's column.
  styles: `
    :host {
      display: contents;
    }

    button {
      display: grid;
      place-items: center;
      min-width: var(--vylo-target-size);
      min-height: var(--vylo-target-size);
    }
  `,
})
export class PageToolbarComponent {
  protected readonly texts = injectTexts();

  readonly title = input<string>();
  /** The page's content, with which the title scrolls. Without it the title stays in the toolbar. */
  readonly ionContent = input<IonContent>();
  /** A subtitle follows the title in the content. */
  readonly subtitle = input(false, { transform: booleanAttribute });
  /** The element around the page's search field, and whether somebody searches: the title makes room. */
  readonly searchBar = input<HTMLElement>();
  readonly collapseSearchFocus = input(false);

  /** Where back leads a user who entered the app on this page. Without it there is no way back. */
  readonly defaultHref = input<string>();
  /** Back is a step on this page itself, which listens to `back`. */
  readonly ownBack = input(false, { transform: booleanAttribute });
  readonly isBackDisabled = input(false, { transform: booleanAttribute });
  readonly back = output();

  readonly isClosable = input(true, { transform: booleanAttribute });
  /** Asks before it closes. */
  readonly confirmClose = input(false, { transform: booleanAttribute });
  /** The page is being closed; the address to which that leads. */
  readonly leave = output<string>();
}
