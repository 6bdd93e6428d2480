/*
 * Lets a tester line up upgrade steps by tapping chips and then opens the upgrade modal with that
 * list. The form is the only state: chips append to flowItems, the numbered list renders it, and
 * start hands it over together with the dismiss flag. The start button stays disabled as long as
 * no step has been added.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** Puts an upgrade flow together, step by step, and starts it. */
@Component({
  selector: 'vylo-reco-debug',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    ChipComponent,
    IonContent,
    PageToolbarComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar title="Reco-flow Debug" defaultHref="/debug" [ionContent]="content" />
    <ion-content #content>
      <div class="flex-layout" [formGroup]="form">
        <div class="chips">
          @for (type of types; track type) {
            <vylo-chip [label]="'+ ' + type" (chipClick)="add(type)" />
          }
        </div>
        <ol>
          @for (type of form.value.flowItems; track $index) {
            <li>{{ type }}</li>
          }
        </ol>
        <vylo-checkbox formControlName="canDismiss" label="can dismiss" />
        <vylo-button buttonText="Start flow" [disabled]="form.invalid" (buttonClick)="start()" />
        <vylo-button type="secondary" buttonText="Reset" (buttonClick)="form.reset()" />
      </div>
    </ion-content>
  `,
  styles: `
    .chips {
      display: flex;
      flex-wrap: wrap;
      gap: var(--vylo-space-s);
    }
  `,
})
export class RecoDebugPage {
  private readonly upgradeFlow = inject(VyloPlusModalService);

  protected readonly types = Object.values(VyloPlusActionType);
  /**
   * For Validators.required an empty array counts as missing, which makes the form invalid at
   * first. The non-nullable builder makes reset return to the empty list and a ticked checkbox
   * instead of null.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    flowItems: [[] as VyloPlusActionType[], Validators.required],
    canDismiss: [true],
  });

  protected add(type: VyloPlusActionType): void {
    const { flowItems } = this.form.controls;
    // Builds a new array instead of pushing: the start value is the same array that reset
    // restores, so a push would spoil it, and setValue also renews the validity. The same step may
    // be added twice, which is why the list tracks by index.
    flowItems.setValue([...flowItems.value, type]);
  }

  protected start(): void {
    const { flowItems: vyloPlusActions, canDismiss } = this.form.getRawValue();
    // The result of the flow is ignored.
    this.upgradeFlow.openVyloPlusModal({ vyloPlusActions, canDismiss }).subscribe();
  }
}
