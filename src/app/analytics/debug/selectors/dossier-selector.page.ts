import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, NonNullableFormBuilder, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { logger } from '@vylo/core/logger/logger';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import { DossierSelectorComponent } from '@vylo/dossier/widgets/dossier-selector.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { map } from 'rxjs/operators';

@Component({
  selector: 'vylo-debug-dossier-selector',
  imports: [
    ButtonComponent,
    CardComponent,
    CheckboxComponent,
    DossierSelectorComponent,
    InputComponent,
    IonContent,
    PageToolbarComponent,
    ReactiveFormsModule,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar title="Dossier Selector" defaultHref="/debug/components" [ionContent]="content" />
    <ion-content #content>
      <div class="flex-layout">
        <vylo-dossier-selector
          noSelectionTitle="No documents chosen"
          noSelectionNote="They will be listed here."
          disabledItemsNotice="Only entries of the types and the size chosen on the page can be selected."
          [formControl]="documents"
          [selectableDossierItemTypes]="selectableTypes()"
          [selectableSizeTreshold]="maxSize()"
        />
        <form class="stack" [formGroup]="selectable">
          <h2>Selectable Dossier Item Types</h2>
          @for (type of types; track type) {
            <vylo-checkbox [label]="type" [formControlName]="type" />
          }
        </form>
        <vylo-input type="number" label="Maximum File Size treshold (Bytes)" [formControl]="size" />
        <vylo-card title="Check Values">
          <p>Case: write the Dossier Selector Component's Value in the console.</p>
          <vylo-button type="secondary" buttonText="Log Selector Values" (buttonClick)="logValue()" />
        </vylo-card>
      </div>
    </ion-content>
  `,
})
export class DebugDossierSelectorPage {
  protected readonly types = Object.values(DossierItemType);
  protected readonly documents = new FormControl<readonly DossierItem[]>([]);
  protected readonly selectable = inject(NonNullableFormBuilder).record(
    Object.fromEntries(this.types.map((type) => [type, false])),
  );
  protected readonly selectableTypes = toSignal(
    this.selectable.valueChanges.pipe(map((ticked) => this.types.filter((type) => ticked[type]))),
    { initialValue: [] },
  );
  protected readonly size = new FormControl(0);
  protected readonly maxSize = toSignal(this.size.valueChanges.pipe(map((size) => Math.max(size ?? 0, 0))), {
    initialValue: 0,
  });

  protected logValue(): void {
    logger.info('Dossier Selector Value', this.documents.value);
  }
}
