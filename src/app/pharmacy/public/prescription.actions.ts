import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';

interface OnePrescription {
  prescriptionId: string;
}

export const PrescriptionActions = {
  ...createActionGroup({
    source: 'Prescription',
    events: { 'Search Pharmacy Page Entered': emptyProps() },
  }),
  ...createActionGroup({
    source: 'Prescription API',
    events: {
      'Send Delivery Order Success': props<OnePrescription>(),
      'Send Pick Up Order Succeeded': props<OnePrescription>(),
      /** By an earlier order whose answer got lost, or on another device. */
      'Prescription Already Redeemed': props<OnePrescription>(),
    },
  }),
  prescriptionOverviewEntered: createAction('[Prescription] Overview Entered'),
  prescriptionDetailEntered: createAction('[Prescription] Detail Entered', props<{ itemId: string }>()),
};
