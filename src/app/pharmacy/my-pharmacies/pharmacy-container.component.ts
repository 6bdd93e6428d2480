import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectSelected } from '../public/pharmacy.store';
import { injectPharmacy } from './inject-pharmacy';

/** Shows its content as soon as the pharmacy is known, whatever became of the last request. */
@Component({
  selector: 'vylo-pharmacy-container',
  imports: [
    ButtonComponent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-container class="stack" [requestState]="request()">
      <vylo-loading-container-loading>
        <vylo-skeleton layout="card" [repeat]="1" />
      </vylo-loading-container-loading>
      <vylo-loading-container-error>
        <p role="alert">{{ texts().common.error.dataLoadingError }}</p>
        <vylo-button type="secondary" [buttonText]="texts().common.actions.retry" (buttonClick)="retry()" />
      </vylo-loading-container-error>
      <ng-content />
    </vylo-loading-container>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class PharmacyContainerComponent {
  private readonly store = inject(Store);
  private readonly selected = this.store.selectSignal(selectSelected);
  private readonly pharmacy = injectPharmacy(() => this.pharmacyId());
  protected readonly texts = injectTexts();

  /** null: the page is about none. */
  readonly pharmacyId = input.required<string | null>();

  protected readonly request = computed(() =>
    this.pharmacyId() === null || this.pharmacy() ? undefined : this.selected(),
  );

  protected retry(): void {
    const pharmacyId = this.pharmacyId();
    if (pharmacyId) this.store.dispatch(PharmacyActions.loadPharmacyRetried({ pharmacyId }));
  }
}
