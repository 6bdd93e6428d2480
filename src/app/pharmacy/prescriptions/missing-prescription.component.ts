import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectDossierHasErrors, selectRequestState } from '@vylo/dossier/public/dossier.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PrescriptionActions } from '../public/prescription.actions';

/** In place of a prescription that the dossier does not have yet, or at all. */
@Component({
  selector: 'vylo-missing-prescription',
  imports: [ButtonComponent, LoadingContainerErrorComponent, SkeletonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (!request().loading && hasErrors()) {
      <vylo-loading-container-error (retry)="retry()" />
    } @else if (request().success) {
      <p role="status">{{ texts().wallet.prescription.detail.notFound }}</p>
      <vylo-button
        type="secondary"
        buttonRouterLink="/page/dossier"
        routerDirection="root"
        [buttonText]="texts().common.actions.toDossier"
      />
    } @else {
      <vylo-skeleton layout="card" [repeat]="2" />
    }
  `,
  host: { class: 'stack' },
})
export class MissingPrescriptionComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectRequestState);
  protected readonly hasErrors = this.store.selectSignal(selectDossierHasErrors);

  protected retry(): void {
    this.store.dispatch(PrescriptionActions.prescriptionOverviewEntered());
  }
}
