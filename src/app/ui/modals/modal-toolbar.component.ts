import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/**
 * The way out of a modal that fills the screen, also for the phone's back button. The title stands in the content;
 * what stands inside the element takes the middle of the toolbar.
 */
@Component({
  selector: 'vylo-modal-toolbar',
  imports: [ButtonComponent, IonButtons, IonHeader, IonToolbar],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <ion-toolbar>
        <ng-content />
        <ion-buttons slot="end">
          <vylo-button
            data-back-button
            iconOnly
            type="transparent"
            icon="vylo-essential-close"
            [buttonText]="texts().common.actions.close"
            (buttonClick)="closeClick.emit()"
          />
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
  `,
  // The header itself is a part of the modal's column.
  styles: `
    :host {
      display: contents;
    }

    vylo-button {
      --vylo-color-primary: var(--vylo-color-neutral-100);

      margin: 0;
    }
  `,
})
export class ModalToolbarComponent {
  protected readonly texts = injectTexts();

  readonly closeClick = output();
}
