import { ChangeDetectionStrategy, Component, booleanAttribute, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { PageToolbarComponent } from './page-toolbar.component';

/** An ordinary page: the head, a column that scrolls, and at the bottom the buttons that stand directly in it. */
@Component({
  selector: 'vylo-page-frame',
  imports: [IonContent, IonFooter, PageToolbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (!headless()) {
      <vylo-page-toolbar
        [defaultHref]="defaultHref()"
        [title]="title()"
        [ionContent]="largeTitle() ? content : undefined"
        [isClosable]="isClosable()"
        [confirmClose]="confirmClose()"
        (leave)="leave.emit()"
      />
    }
    <ion-content #content>
      <div class="flex-layout" [inert]="isBusy()">
        @if (heading()) {
          <h1>{{ heading() }}</h1>
        }
        <ng-content />
      </div>
    </ion-content>
    <ion-footer><ng-content select="vylo-button" /></ion-footer>
  `,
  // Header, content and footer are parts of the page's column.
  styles: `
    :host {
      display: contents;
    }

    h1 {
      padding: var(--vylo-space-s) 0;
    }
  `,
})
export class PageFrameComponent {
  /** A step or an outcome has only its buttons, and a modal brings a head of its own. */
  readonly headless = input(false, { transform: booleanAttribute });
  readonly title = input<string>();
  /** The title stands large in the column, and small in the head once it is scrolled away. */
  readonly largeTitle = input(false, { transform: booleanAttribute });
  /** What this step is about, where several pages share a title. */
  readonly heading = input<string>();
  /** Where back leads a user who entered the app on this page. Without it there is no way back. */
  readonly defaultHref = input<string>();

  /** What was answered is on its way: nothing in the column can be changed meanwhile. */
  readonly isBusy = input(false, { transform: booleanAttribute });

  readonly isClosable = input(true, { transform: booleanAttribute });
  /** Asks before it closes. */
  readonly confirmClose = input(false, { transform: booleanAttribute });
  /** The page is being closed. */
  readonly leave = output();
}
