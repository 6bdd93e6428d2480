import { ChangeDetectionStrategy, Component, type OnInit, computed, inject, signal } from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { injectEntryName } from '@vylo/dossier/widgets/entry-card';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { NoContentComponent } from '@vylo/ui/notices/no-content.component';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import { DoctorDocumentActions } from '../public/doctor-document.actions';
import { selectDossierItemId } from '../public/doctor-document.store';
import { selectConnectedDoctors, selectMyDoctorsRequestState } from '../public/doctor-item.selectors';
import type { HealthProvider } from '../public/health-provider';
import { canReceiveDocuments } from '../public/provider-rules';
import { DoctorItemCardComponent } from '../widgets/doctor-item-card.component';
import { ExplainedTitleComponent } from '@vylo/ui/notices/explained-title.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { DocumentSentComponent } from './document-sent.component';

/** To whom a document goes; then, in its place, what became of it. */
@Component({
  selector: 'vylo-choose-doctor',
  imports: [
    ButtonComponent,
    DoctorItemCardComponent,
    DocumentSentComponent,
    ExplainedTitleComponent,
    LoadingContainerComponent,
    ModalToolbarComponent,
    NoContentComponent,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './choose-doctor.component.html',
})
export class ChooseDoctorComponent implements OnInit {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);
  private readonly nameOf = injectEntryName();
  private readonly documentId = this.store.selectSignal(selectDossierItemId);

  protected readonly texts = injectTexts();
  /** A tap beside the right entry would send another person’s. */
  protected readonly documentName = computed(() => this.nameOf({ id: this.documentId() ?? '' }));
  protected readonly request = this.store.selectSignal(selectMyDoctorsRequestState);
  protected readonly doctors = this.store.selectSignal(selectConnectedDoctors);
  protected readonly hasNobody = computed(() => this.request().success && this.doctors().length === 0);
  protected readonly isSent = signal(false);
  protected readonly canReceive = canReceiveDocuments;

  private readonly chosenId = signal<string | undefined>(undefined);
  protected readonly chosen = computed(() => this.doctors().find(({ id }) => id === this.chosenId()));

  ngOnInit(): void {
    this.store.dispatch(DoctorDocumentActions.doctorSelectPageEntered());
  }

  protected choose(doctor: HealthProvider): void {
    if (canReceiveDocuments(doctor)) this.chosenId.set(doctor.id);
  }

  protected send(): void {
    const doctor = this.chosen();
    if (!doctor) return;
    this.store.dispatch(DoctorDocumentActions.doctorChosen({ doctor }));
    this.isSent.set(true);
  }

  protected retry(): void {
    this.store.dispatch(DoctorConnectActions.retryLoadingConnectedClicked());
  }

  protected close(): void {
    void this.modals.dismissSilently('modal_choose_doctor');
  }

  protected goToSearch(): void {
    this.close();
    this.store.dispatch(go({ path: ['doctor/search'] }));
  }
}
