import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestReset,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { PrescriptionActions } from './prescription.actions';
import type { PrescriptionDeliveryOrder, PrescriptionPickUpOrder } from './prescription-order';

/** Filled in page by page, each for one prescription. */
export type DeliveryOrderDraft = Pick<PrescriptionDeliveryOrder, 'prescriptionId' | 'pharmacyId'> &
  Partial<PrescriptionDeliveryOrder>;

export interface PrescriptionState {
  prescriptionDeliveryOrder: DeliveryOrderDraft | null;
  prescriptionPickUpOrder: PrescriptionPickUpOrder | null;
  /** The sending of either order, with the id of the last prescription that was ordered. */
  sendRequest: RequestState<string | null>;
}

const initialState: PrescriptionState = {
  prescriptionDeliveryOrder: null,
  prescriptionPickUpOrder: null,
  sendRequest: initialRequestState<string | null>(null),
};

const withDelivery = (state: PrescriptionState, part: Partial<DeliveryOrderDraft>): PrescriptionState => ({
  ...state,
  prescriptionDeliveryOrder: state.prescriptionDeliveryOrder && {
    ...state.prescriptionDeliveryOrder,
    ...part,
  },
});

export const prescriptionFeature = createFeature({
  name: 'prescription',
  reducer: createReducer(
    initialState,
    on(PrescriptionActions.deliveryOrPickUpProcessAborted, (): PrescriptionState => initialState),

    // Sent home
    on(
      PrescriptionActions.selectOnlinePharmacy,
      (state, { prescriptionId, pharmacyId }): PrescriptionState => ({
        ...state,
        prescriptionDeliveryOrder: {
          // What was filled in for another prescription does not count for this one.
          ...(state.prescriptionDeliveryOrder?.prescriptionId === prescriptionId &&
            state.prescriptionDeliveryOrder),
          prescriptionId,
          pharmacyId,
        },
      }),
    ),
    on(
      PrescriptionActions.deliveryAddressUpdated,
      (state, { billingAddress, deliveryAddress }): PrescriptionState =>
        withDelivery(state, { billingAddress, deliveryAddress }),
    ),
    on(
      PrescriptionActions.deliveryQuestionnaireUpdated,
      (state, { pharmacyQuestionnaire }): PrescriptionState =>
        withDelivery(state, { pharmacyQuestions: pharmacyQuestionnaire }),
    ),

    // Picked up
    on(
      PrescriptionActions.pharmacyChooseClicked,
      (state, { prescriptionId, pharmacyId }): PrescriptionState => ({
        ...state,
        prescriptionPickUpOrder: { prescriptionId, pharmacyId },
      }),
    ),

    on(
      PrescriptionActions.sendDeliveryOrder,
      PrescriptionActions.sendPickUpOrderClicked,
      (state): PrescriptionState => ({ ...state, sendRequest: requestLoading(state.sendRequest) }),
    ),
    on(
      PrescriptionActions.sendDeliveryOrderSuccess,
      PrescriptionActions.sendPickUpOrderSucceeded,
      (state, { prescriptionId }): PrescriptionState => ({
        ...state,
        sendRequest: requestSucceeded(state.sendRequest, prescriptionId),
      }),
    ),
    on(
      PrescriptionActions.sendDeliveryOrderFailure,
      PrescriptionActions.sendPickUpOrderFailed,
      PrescriptionActions.prescriptionAlreadyRedeemed,
      (state): PrescriptionState => ({ ...state, sendRequest: requestFailed(state.sendRequest) }),
    ),
    on(
      SharedAuthActions.unknownOrInvalidAccessTokenDetected,
      SharedAuthActions.unknownOrInvalidRefreshTokenDetected,
      // The request that lost its session ends without an answer.
      (state): PrescriptionState => ({ ...state, sendRequest: requestReset(state.sendRequest) }),
    ),
  ),
});

export const { selectPrescriptionDeliveryOrder, selectPrescriptionPickUpOrder, selectSendRequest } =
  prescriptionFeature;

/** An order is on its way: no second one, and no leaving. */
export const selectLoading = createSelector(selectSendRequest, ({ loading }) => loading);
export const selectOrderedPrescriptionId = createSelector(selectSendRequest, ({ data }) => data);
