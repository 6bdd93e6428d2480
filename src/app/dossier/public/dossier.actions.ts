import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { go } from '@vylo/core/store/core.actions';
import type {
  DeletableItem,
  DossierInfoButton,
  DossierInfoData,
  DossierItem,
  DossierItemList,
} from './dossier-item';
import type { DossierItemType } from './dossier-item-type';
import type { MedicalDocument, MedicalDocumentWithFile } from './medical-document';
import type { PersonalLabel } from './personal-label';
import type { UploadOrigin } from './upload-flow';

interface LabelsOfItem {
  dossierItemId: string;
  /** From now on these and no others. */
  personalLabels: PersonalLabel[];
}

export const DossierActions = {
  ...createActionGroup({
    source: 'Dossier',
    events: {
      // Entries
      'Dossier Item Clicked': props<{
        item: { id?: string; type: DossierItemType };
        route: Parameters<typeof go>[0];
      }>(),
      /** Wherever the document shows: it opens. */
      'Medical Document Item Clicked': props<{ document: Pick<MedicalDocument, 'id' | 'structuredType'> }>(),
      'Context Menu Info Clicked': props<{ infoData: DossierInfoData; button?: DossierInfoButton }>(),
      'Manage Label Clicked': props<{ dossierItem: DossierItem }>(),
      'Labels Chosen': props<LabelsOfItem>(),
      'Delete Item Clicked': props<{ item: DeletableItem }>(),
      'Delete Item Confirmed': props<{ item: DeletableItem }>(),

      // The entry that explains the dossier
      'About Education Dossier Menu Clicked': emptyProps(),
      'Education Dossier Item Detail Entered': emptyProps(),

      // Search and filter
      'Search Opened': emptyProps(),
      'Search Closed': emptyProps(),
      'Search Term Updated': props<{ value: string | null }>(),
      'Filter Applied': props<{ categoryId?: string | null; labelIds: readonly string[] }>(),
      'Set Filter From Query Param': props<{ categoryId: string }>(),
      'Category Cleared': emptyProps(),
      'Label Cleared': props<{ personalLabelId: string }>(),

      // New documents
      'Upload Button Clicked': emptyProps(),
      'Share Link Detected': props<{ shareFileUrl: string }>(),
      /** The user does not want what an upload asks for. */
      'Share File Dropped': emptyProps(),

      // The picker
      /** `selectorId`: of the one picker that takes the document. */
      'Document Selector Upload Button Clicked': props<{ selectorId: string; origin: UploadOrigin }>(),
      'Dossier Selector Uploaded Medical Document Selected': emptyProps(),
      'Dossier Selector Item Selected': props<{ item: DossierItem; selected: boolean }>(),
    },
  }),
  ...createActionGroup({
    source: 'Dossier API',
    events: {
      'Load Dossier Items Started': emptyProps(),
      'Set Dossier Items': props<{ data: DossierItemList }>(),
      'Load Dossier Items Failed': emptyProps(),
      'Medical Document Loaded': props<{ document: MedicalDocumentWithFile }>(),
      'Medical Document Load Failed': emptyProps(),
      /** Deleted elsewhere. */
      'Item Found Gone': props<{ itemId: string }>(),
      'Dossier Item Read': props<{ itemId: string }>(),
      'Update Label Succeeded': props<LabelsOfItem>(),
      'Update Label Failed': emptyProps(),
      'Delete Item Succeeded': props<{ itemId: string }>(),
      'Delete Item Failed': props<{ item: DeletableItem }>(),
    },
  }),
};
