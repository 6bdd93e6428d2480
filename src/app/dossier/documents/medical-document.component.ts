import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  type OnInit,
  computed,
  effect,
  inject,
  input,
  signal,
  untracked,
} from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, type ValidatorFn, Validators } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { FormValidators } from '@vylo/core/forms/form-validators';
import { ModalService } from '@vylo/core/modals/modal.service';
import { initialRequestState, requestFailed } from '@vylo/core/request/request-state';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DocumentItem } from '@vylo/dossier/public/dossier-item';
import {
  DocumentSource,
  type MedicalDocumentChanges,
  type NewMedicalDocument,
} from '@vylo/dossier/public/medical-document';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import {
  type UploadedDocument,
  selectUpdateOf,
  selectUploadOf,
} from '@vylo/dossier/public/medical-document.store';
import {
  ConfirmationType,
  MedicalDocumentErrorCode,
  type UploadFlow,
  uploadRules,
} from '@vylo/dossier/public/upload-flow';
import { selectName } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipSelectorComponent } from '@vylo/ui/choices/chips/chip-selector.component';
import { DateComponent } from '@vylo/ui/dates/date.component';
import { InputComponent } from '@vylo/ui/fields/input.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { of } from 'rxjs';
import { filter } from 'rxjs/operators';
import { injectLabelChoice } from '../labels/label-choice';
import { type CapturedFile, MAX_NAME_LENGTH } from './captured-file';
import { UploadResultComponent } from './upload-result.component';

const required = (...more: ValidatorFn[]) =>
  new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, FormValidators.whitespace, ...more],
  });

/** Describes a document: a new one, of which the file is there already, or one that is stored. */
@Component({
  selector: 'vylo-medical-document',
  imports: [
    ButtonComponent,
    ChipSelectorComponent,
    DateComponent,
    InputComponent,
    ModalToolbarComponent,
    IonContent,
    IonFooter,
    NoticeComponent,
    ReactiveFormsModule,
    UploadResultComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './medical-document.component.html',
})
export class MedicalDocumentComponent implements OnInit {
  private readonly dates = inject(DateFnsService);
  private readonly modals = inject(ModalService);
  private readonly questions = inject(ModalHelperService);
  private readonly store = inject(Store);
  private readonly userName = this.store.selectSignal(selectName);

  /** Of a new document. */
  readonly flow = input<UploadFlow>();
  readonly file = input<CapturedFile>();
  /** What was said about it before. */
  readonly document = input<NewMedicalDocument>();
  /** Why that is not stored. */
  readonly errorCode = input<MedicalDocumentErrorCode>();
  /** The stored document. */
  readonly dossierItem = input<DocumentItem>();

  protected readonly texts = injectTexts();
  protected readonly maxNameLength = MAX_NAME_LENGTH;
  protected readonly form = new FormGroup({
    name: required(FormValidators.trimmedMinLength(2), Validators.maxLength(MAX_NAME_LENGTH)),
    doctor: new FormControl('', { nonNullable: true }),
    subjectName: required(),
    issued: required(FormValidators.isValidDate),
  });
  protected readonly labels = injectLabelChoice(computed(() => this.dossierItem() ?? this.document()));

  /** A newer upload may have taken the place of the one that failed. */
  protected readonly upload = computed(
    () =>
      this.store.selectSignal(selectUploadOf(this.flow()))() ??
      (this.errorCode() && requestFailed(initialRequestState<UploadedDocument>(), this.errorCode())),
  );
  /** What was sent last of a stored document. */
  private readonly changes = signal<MedicalDocumentChanges | undefined>(undefined);
  private readonly update = computed(() => this.store.selectSignal(selectUpdateOf(this.changes()))());
  protected readonly isSaving = computed(() => (this.upload() ?? this.update())?.loading ?? false);
  private readonly redirectTo = computed(() => {
    const flow = this.flow();
    return flow && uploadRules[flow.origin].redirectTo;
  });
  private readonly isUnanswered = computed(() => this.upload()?.error === MedicalDocumentErrorCode.NO_ANSWER);
  /** What takes the place of the form. */
  protected readonly result = computed(() => {
    const [flow, upload] = [this.flow(), this.upload()];
    if (!flow || !upload) return undefined;
    const isTold = uploadRules[flow.origin].confirmationType === ConfirmationType.PAGE;
    return isTold || this.isUnanswered() ? { flow, upload } : undefined;
  });

  constructor() {
    // Not before: what was photographed and written would be lost with the connection.
    effect(() => {
      if ((this.upload() ?? this.update())?.success && !this.result())
        untracked(() => this.close(this.redirectTo()));
    });
    // Where going back leaves the app, as after a reload, only the browser can ask. An upload would end there, too.
    window.onbeforeunload = (event) => {
      if (this.isSaving() || !this.isNothingLost()) event.preventDefault();
    };
    inject(DestroyRef).onDestroy(() => (window.onbeforeunload = null));
  }

  ngOnInit(): void {
    const item = this.dossierItem();
    const known = item ??
      this.document() ?? {
        name: this.file()?.name,
        doctor: this.flow()?.structuredType && this.texts().wallet.documents.vaccinationRecordOrigin,
        issued: this.dates.formatLocalDate(new Date(), DateFormat.STORE),
        subjectName: undefined,
      };
    this.form.setValue({
      name: known.name ?? '',
      doctor: known.doctor ?? '',
      subjectName: known.subjectName || this.userName() || this.texts().common.user.me,
      issued: known.issued ?? '',
    });
    // What others have sent keeps what they said about it.
    const { doctor, subjectName, issued } = this.form.controls;
    if (item && item.source !== DocumentSource.USER) {
      [doctor, subjectName, issued].forEach((control) => control.disable());
    }
  }

  protected canSave(): boolean {
    return this.form.valid && this.hasChanges();
  }

  protected save(): void {
    // On its way, or stored and about to close: another tap would store it twice.
    const sent = this.upload() ?? this.update();
    if (sent?.loading || sent?.success) return;
    const labels = this.labels.chosen();
    const [item, flow, file] = [this.dossierItem(), this.flow(), this.file()];
    if (item) {
      const changes = { ...this.form.value, id: item.id, labels };
      this.changes.set(changes);
      this.store.dispatch(MedicalDocumentActions.updateMedicalDocument({ changes }));
    } else if (flow && file) {
      const { blob: fileBlob, fileName } = file;
      const document = { ...this.form.getRawValue(), contentType: fileBlob.type, fileName, labels };
      this.store.dispatch(MedicalDocumentActions.uploadMedicalDocument({ flow, document, fileBlob }));
    }
  }

  protected cancel(): void {
    const isConfirmed$ =
      this.isSaving() || this.isNothingLost() ? of(true) : this.questions.openConfirmDiscardChanges();
    isConfirmed$.pipe(filter(Boolean)).subscribe(() => this.close(this.redirectTo()));
  }

  protected close(routerLink?: string): void {
    const id = this.dossierItem() ? 'modal_edit_medical_document' : 'modal_upload_medical_document';
    void this.modals.dismissSilently(id, { routerLink });
  }

  /** A stored document without changes needs no saving. */
  private hasChanges(): boolean {
    return !this.dossierItem() || this.form.dirty || this.labels.control.dirty;
  }

  private isNothingLost(): boolean {
    return (Boolean(this.result()) && !this.isUnanswered()) || !this.hasChanges();
  }
}
