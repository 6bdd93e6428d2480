import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { DateDistancePipe } from '@vylo/core/dates/date-distance.pipe';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import type { DossierItemOf } from '@vylo/dossier/public/dossier-item';
import {
  selectAllPrescriptions,
  selectDossierHasErrors,
  selectRequestState,
} from '@vylo/dossier/public/dossier.selectors';
import { DossierItemCardComponent } from '@vylo/dossier/widgets/dossier-item-card.component';
import { selectHasKuravo } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { PrescriptionStatus } from '../public/prescription';
import { PrescriptionActions } from '../public/prescription.actions';

type PrescriptionItem = DossierItemOf<'PRESCRIPTION'>;

/** All prescriptions. One that can still be ordered is chosen here. */
@Component({
  selector: 'vylo-prescription-overview',
  imports: [
    ButtonComponent,
    DossierItemCardComponent,
    LoadingContainerErrorComponent,
    NoContentComponent,
    PageFrameComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './prescription-overview.page.html',
})
export class PrescriptionOverviewPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly dates = inject(DateFnsService);
  private readonly prescriptions = this.store.selectSignal(selectAllPrescriptions);
  private readonly now = signal(new Date());
  private readonly selectedId = signal<string | null>(null);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectRequestState);
  protected readonly hasErrors = this.store.selectSignal(selectDossierHasErrors);
  protected readonly hasKuravo = this.store.selectSignal(selectHasKuravo);

  /** Newest first by the day of issue, which the headings go by. */
  protected readonly rows = computed(() => {
    const pipe = new DateDistancePipe();
    const locale = this.dates.locale[this.dates.language()];
    const labels = this.texts().dossier.timeDelimiter;
    return [...this.prescriptions()]
      .sort((one, other) => Date.parse(other.issueDateTime) - Date.parse(one.issueDateTime))
      .map((item) => ({ item, heading: pipe.transform(item.issueDateTime, this.now(), locale, labels) }))
      .map((row, index, rows) => ({ ...row, isNew: row.heading !== rows[index - 1]?.heading }));
  });
  /** Without any prescription, the main button asks for a new one. */
  protected readonly isEmpty = computed(
    () => this.request().success && !this.hasErrors() && this.prescriptions().length === 0,
  );
  /** Undefined when it has been ordered since. */
  protected readonly selected = computed(() =>
    this.prescriptions().find((item) => item.id === this.selectedId() && this.isReady(item)),
  );

  ionViewWillEnter(): void {
    this.now.set(new Date());
    this.load();
  }

  protected load(): void {
    this.store.dispatch(PrescriptionActions.prescriptionOverviewEntered());
  }

  protected isReady({ status }: PrescriptionItem): boolean {
    return status === PrescriptionStatus.READY_TO_ORDER;
  }

  protected statusOf({ status }: PrescriptionItem): string | undefined {
    return textAt(this.texts().wallet.prescription.status, status);
  }

  protected select({ id }: PrescriptionItem): void {
    this.selectedId.set(id);
  }

  protected order(): void {
    const prescriptionId = this.selected()?.id;
    if (prescriptionId) this.store.dispatch(PrescriptionActions.orderMedicationClicked({ prescriptionId }));
  }

  protected requestNew(): void {
    this.store.dispatch(PrescriptionActions.orderNewPrescriptionClicked());
  }
}
