import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { selectInitialRoute } from '../public/flow-engine.store';
import { GenericStepDirective } from './generic-step.directive';

/** The provider did not take the booking. */
@Component({
  selector: 'vylo-failure',
  imports: [BlockBackDirective, ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  hostDirectives: [GenericStepDirective],
  template: `
    <vylo-page-frame [title]="step.data()?.title" vyloBlockBack (backPress)="goBack()">
      <vylo-page-result-content
        bigTitle
        icon="vylo-admin-fail"
        [title]="step.data()?.bodyTitle"
        [text]="step.data()?.bodyText ?? ''"
      />
      @if (step.data()?.buttonText; as text) {
        <vylo-button [buttonText]="text" (buttonClick)="goBack()" />
      }
    </vylo-page-frame>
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
