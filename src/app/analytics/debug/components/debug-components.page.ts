import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BackButtonComponent } from '@vylo/ui/page/back-button.component';
import { DebugButtonsComponent } from './debug-buttons.component';
import { DebugChoicesComponent } from './debug-choices.component';
import { DebugFieldsComponent } from './debug-fields.component';

/** Every control of the kit on one page, to look at and to test. Each family has a section component of its own. */
@Component({
  selector: 'vylo-debug-components',
  imports: [
    BackButtonComponent,
    DebugButtonsComponent,
    DebugChoicesComponent,
    DebugFieldsComponent,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-components.page.html',
  styleUrl: './debug-components.page.scss',
})
export class DebugComponentsPage {
  protected readonly themes = ['default', 'tessan', 'duromel'];
  protected readonly theme = signal('default');
}
