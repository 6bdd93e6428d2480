import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { DebugService } from '@vylo/analytics/public/debug.service';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { DebugButtonsComponent } from './debug-buttons.component';
import { DebugChoicesComponent } from './debug-choices.component';
import { DebugFieldsComponent } from './debug-fields.component';
import { DebugCardsComponent } from './debug-cards.component';
import { DebugListsComponent } from './debug-lists.component';
import { DebugLoadingComponent } from './debug-loading.component';
import { DebugMapComponent } from './debug-map.component';
import { DebugMediaComponent } from './debug-media.component';
import { DebugPagePartsComponent } from './debug-page-parts.component';
import { DebugPhoneComponent } from './debug-phone.component';
import { DebugPickersComponent } from './debug-pickers.component';

/** Every control of the kit on one page, to look at and to test. Each family has a section component of its own. */
@Component({
  selector: 'vylo-debug-components',
  imports: [
    ButtonComponent,
    DebugButtonsComponent,
    DebugChoicesComponent,
    DebugFieldsComponent,
    DebugCardsComponent,
    DebugListsComponent,
    DebugLoadingComponent,
    DebugMapComponent,
    DebugMediaComponent,
    DebugPagePartsComponent,
    DebugPhoneComponent,
    DebugPickersComponent,
    IonContent,
    ListItemComponent,
    PageToolbarComponent,
    RouterLink,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-components.page.html',
  styleUrl: './debug-components.page.scss',
})
export class DebugComponentsPage {
  private readonly store = inject(Store);

  protected readonly debug = inject(DebugService);
  protected readonly themes = ['default', 'tessan', 'duromel'];

  /** Reaches modals, too. */
  protected setTheme(name: string): void {
    this.store.dispatch(LayoutActions.setDebugTheme({ theme: `insurance-${name}` }));
  }
}
