import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { selectInitialRoute } from '../public/flow-engine.store';
import { GenericStepDirective } from './generic-step.directive';

/** The provider did not take the booking. */
@Component({
  selector: 'vylo-failure',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    IonContent,
    IonFooter,
    PageResultContentComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-toolbar [title]="step.data()?.title" />
    <ion-content>
      <main class="flex-layout" vyloBlockBack (backPress)="goBack()">
        <vylo-page-result-content
          bigTitle
          icon="vylo-admin-fail"
          [title]="step.data()?.bodyTitle"
          [text]="step.data()?.bodyText ?? ''"
        />
      </main>
    </ion-content>
    @if (step.data()?.buttonText; as text) {
      <ion-footer>
        <vylo-button [buttonText]="text" (buttonClick)="goBack()" />
      </ion-footer>
    }
  `,
})
export class FailurePage {
  private readonly store = inject(Store);
  private readonly initialRoute = this.store.selectSignal(selectInitialRoute);

  protected readonly step = inject<GenericStepDirective<'FAILURE'>>(GenericStepDirective);

  protected goBack(): void {
    this.store.dispatch(go({ path: [this.initialRoute()] }));
  }
}
