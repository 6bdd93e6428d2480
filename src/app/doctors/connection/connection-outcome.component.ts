import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { injectPageDoctor } from '../public/page-doctor';

export interface Outcome {
  /** Absent while the answer is awaited. */
  icon?: IconName;
  title: string;
  /** Markup. */
  text?: string;
  pushRequestText?: string;
}

/** What became of a request. The only way on leads to the doctor, also for the phone's back button. */
@Component({
  selector: 'vylo-connection-outcome',
  imports: [BlockBackDirective, ButtonComponent, IonContent, IonFooter, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="flex-layout" aria-live="polite" vyloBlockBack (backPress)="leave()">
        <vylo-page-result-content
          [bigTitle]="!!outcome().icon"
          [loading]="!outcome().icon"
          [icon]="outcome().icon"
          [title]="outcome().title"
          [text]="outcome().text ?? ''"
          [pushRequestText]="outcome().pushRequestText"
        />
      </div>
    </ion-content>
    @if (outcome().icon) {
      <ion-footer>
        <vylo-button [buttonText]="texts().doctor.connect.backToDoctor" (buttonClick)="leave()" />
      </ion-footer>
    }
  `,
  // Content and footer are parts of the page's column.
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ConnectionOutcomeComponent {
  private readonly store = inject(Store);
  private readonly id = injectPageDoctor('id').doctorId;

  readonly outcome = input.required<Outcome>();

  protected readonly texts = injectTexts();

  protected leave(): void {
    if (this.outcome().icon) this.store.dispatch(backAnimated({ path: ['/doctor/list', this.id] }));
  }
}
