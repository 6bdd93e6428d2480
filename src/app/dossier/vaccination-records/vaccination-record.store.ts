import { createActionGroup, createFeature, createReducer, emptyProps, on, props } from '@ngrx/store';
import type { GeneralContent } from '@vylo/core/content/content.types';
import { withReason } from '@vylo/core/request/gone';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import type { MedicalDocumentWithFile } from '@vylo/dossier/public/medical-document';

export type VaccinationRecord = Pick<MedicalDocumentWithFile, 'id' | 'name' | 'subjectName' | 'vaccinations'>;

export const VaccinationRecordActions = {
  ...createActionGroup({
    source: 'Vaccination Records',
    events: {
      'Booklet Entered': props<{ documentId: string }>(),
      'Open File Clicked': props<{ documentId: string }>(),
      /** How to get the file out of the service that keeps it. */
      'Upload Page Entered': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Vaccination Records API',
    events: {
      'Load Record Succeeded': props<{ record: VaccinationRecord }>(),
      'Load Record Failed': withReason,
      'Load Instructions Succeeded': props<{ instructions: GeneralContent }>(),
      'Load Instructions Failed': emptyProps(),
    },
  }),
};

export interface VaccinationRecordsState {
  record: RequestState<VaccinationRecord | undefined>;
  instructions: RequestState<GeneralContent | undefined>;
}

const initialState: VaccinationRecordsState = {
  record: initialRequestState<VaccinationRecord>(),
  instructions: initialRequestState<GeneralContent>(),
};

const request = requestsOf(initialState);

export const vaccinationRecordsFeature = createFeature({
  name: 'vaccinationRecords',
  reducer: createReducer(
    initialState,
    on(VaccinationRecordActions.bookletEntered, request.loadingAnew('record')),
    on(VaccinationRecordActions.loadRecordSucceeded, request.succeeded('record', 'record')),
    on(VaccinationRecordActions.loadRecordFailed, request.failed('record', 'error')),
    on(VaccinationRecordActions.uploadPageEntered, request.loading('instructions')),
    on(VaccinationRecordActions.loadInstructionsSucceeded, request.succeeded('instructions', 'instructions')),
    on(VaccinationRecordActions.loadInstructionsFailed, request.failed('instructions')),
  ),
});

export const { selectInstructions, selectRecord } = vaccinationRecordsFeature;
