import { ChangeDetectionStrategy, Component } from '@angular/core';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Actions, ofType } from '@ngrx/effects';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { Subject, of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import type { DossierItem } from '../public/dossier-item';
import { DossierStoreModule } from '../public/dossier-store.module';
import { DossierActions } from '../public/dossier.actions';
import type { MedicalDocument } from '../public/medical-document';
import { MedicalDocumentActions } from '../public/medical-document.actions';
import type { UploadFlow } from '../public/upload-flow';
import { DossierSelectorComponent } from './dossier-selector.component';

@Component({
  imports: [DossierSelectorComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-dossier-selector
      [formControl]="control"
      [selectableDossierItemTypes]="types"
      [selectableSizeTreshold]="1000000"
    />
  `,
})
class FormComponent {
  readonly control = new FormControl<readonly DossierItem[] | null>(null);
  readonly types = ['UPLOADED_MEDICAL_DOCUMENT'] as const;
}

const { rejectedFile, exceededGivenFileSize } = TEXTS.wallet.documents.errors;
const { addDocument } = TEXTS.wallet.documents;
const report = dossierItem('UPLOADED_MEDICAL_DOCUMENT', { id: 'report', name: 'Befund' });

describe('the picker for entries of the dossier', () => {
  const notifyError = vi.fn();
  const openForResult = vi.fn();

  async function open() {
    const { store } = setUpApp([
      importProvidersFrom(DossierStoreModule),
      { provide: NotifyService, useValue: { notifyError, notifySuccess: vi.fn() } },
      { provide: ModalService, useValue: { openForResult } },
      { provide: VyloPlusModalService, useValue: { openVyloPlusModal: () => of({}) } },
    ]);
    store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: defaultLayout(TEXTS) }));
    const fixture = TestBed.createComponent(FormComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    let selectorId = '';
    TestBed.inject(Actions)
      .pipe(ofType(DossierActions.documentSelectorUploadButtonClicked))
      .subscribe((click) => (selectorId = click.selectorId));
    const tap = async (name: string) => {
      [...page.querySelectorAll('button')].find(({ ariaLabel }) => ariaLabel === name)?.click();
      await fixture.whenStable();
    };
    return {
      settled: () => fixture.whenStable(),
      chosen: () => fixture.componentInstance.control.value?.map(({ id }) => id),
      control: fixture.componentInstance.control,
      page,
      tap,
      /** Stores a document, which then comes with the list. */
      upload: async (flow: Partial<UploadFlow>, item: DossierItem = report) => {
        const whole: UploadFlow = { origin: 'DOSSIER_SELECTOR', fileType: 'SCAN', ...flow };
        const document = item as unknown as MedicalDocument;
        const fileBlob = new Blob();
        store.dispatch(MedicalDocumentActions.uploadMedicalDocument({ flow: whole, document, fileBlob }));
        store.dispatch(MedicalDocumentActions.uploadMedicalDocumentSucceeded({ flow: whole, document }));
        store.dispatch(DossierActions.setDossierItems({ data: { items: [item], notAllItemsLoaded: false } }));
        await fixture.whenStable();
      },
      ownId: async () => {
        await tap(addDocument);
        return selectorId;
      },
    };
  }

  beforeEach(() => {
    notifyError.mockReset();
    openForResult.mockReset();
  });

  it('takes a document that its own button has added, and no other', async () => {
    const { chosen, ownId, upload } = await open();
    await upload({ origin: 'DOSSIER' });
    await upload({ selectorId: 'another' });
    expect(chosen()).toBeUndefined();
    await upload({ selectorId: await ownId() });
    expect(chosen()).toEqual(['report']);
  });

  it.each([[['other']], [['other', 'report']]])(
    'takes it once, beside what is ticked meanwhile: %s',
    async (ids) => {
      const { chosen, ownId, page, settled, upload } = await open();
      const selectorId = await ownId();
      const list = new Subject();
      openForResult.mockReturnValueOnce(list);
      page.querySelector<HTMLElement>('[aria-haspopup=dialog]')?.click();
      await upload({ selectorId });
      list.next({ data: ids.map((id) => ({ ...report, id })) });
      list.complete();
      await settled();
      expect(chosen()).toEqual(['report', 'other']);
    },
  );

  it.each([
    [{ ...report, size: 1_000_001 }, exceededGivenFileSize.replace('#sizeInMB#', '1.0')],
    [dossierItem('STRUCTURED_DOCUMENT', { structuredType: 'VACCINATION_RECORD' }), rejectedFile],
  ])('says why it does not take %o', async (item, message) => {
    const { chosen, ownId, upload } = await open();
    await upload({ selectorId: await ownId() }, item);
    expect([chosen(), notifyError.mock.calls]).toEqual([undefined, [[message]]]);
  });

  it('keeps its choice until another is confirmed, and loses what is taken out', async () => {
    const { chosen, control, page, settled, tap } = await open();
    const other = dossierItem('UPLOADED_MEDICAL_DOCUMENT', { id: 'other', name: 'Rechnung' });
    control.setValue([report]);
    openForResult
      .mockReturnValueOnce(of({ role: 'backdrop' }))
      .mockReturnValueOnce(of({ data: [report, other] }));
    const openList = async () => {
      page.querySelector<HTMLElement>('[aria-haspopup=dialog]')?.click();
      await settled();
    };
    await openList();
    expect(chosen()).toEqual(['report']);
    await openList();
    expect(chosen()).toEqual(['report', 'other']);
    await tap(`${TEXTS.common.actions.remove}: Befund`);
    expect(chosen()).toEqual(['other']);
    control.disable();
    await openList();
    await tap(`${TEXTS.common.actions.remove}: Rechnung`);
    expect([chosen(), openForResult.mock.calls.length]).toEqual([['other'], 2]);
  });
});
