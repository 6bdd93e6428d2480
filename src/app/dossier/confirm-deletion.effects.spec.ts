import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of } from 'rxjs';
import { TEXTS, setUpApp } from '../../testing/app';
import { dossierItem } from '../../testing/dossier';
import { DossierModule } from './dossier.module';

const { deleteMessageTitle } = TEXTS.medicalMessage.delete;

it.each([
  [
    DossierActions.deleteItemClicked({ item: dossierItem('MEDICAL_MESSAGE', { id: 'a' }) }),
    deleteMessageTitle,
    'medicalmessage/a',
  ],
  [
    PersonalLabelActions.deleteLabelClicked({ personalLabelId: 'b' }),
    TEXTS.personalLabels.delete,
    'dossier-labels/b',
  ],
])('%o deletes after a yes, and only then', (click, title, path) => {
  const ask = vi.fn().mockReturnValueOnce(of(false)).mockReturnValueOnce(of(true));
  const { store } = setUpApp([
    importProvidersFrom(DossierModule),
    { provide: ModalHelperService, useValue: { ask } },
  ]);
  const backend = TestBed.inject(HttpTestingController);
  store.dispatch(click);
  backend.expectNone({ method: 'DELETE' });
  store.dispatch(click);
  expect(backend.expectOne({ method: 'DELETE' }).request.url).toContain(path);
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ title, danger: true }));
});
