import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import { PrescriptionActions } from './prescription.actions';
import type {
  PrescriptionDeliveryOrder,
  PrescriptionPickUpOrder,
  TypedAddresses,
  TypedAnswers,
} from './prescription-order';

/** Filled in page by page, each for one prescription. */
export type DeliveryOrderDraft = Pick<PrescriptionDeliveryOrder, 'prescriptionId' | 'pharmacyId'> &
  Partial<PrescriptionDeliveryOrder> & {
    /** A page that is opened again begins with it. */
    typedAddresses?: TypedAddresses;
    typedAnswers?: TypedAnswers;
  };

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

/** A page of an earlier order may still be open. */
function withDelivery(
  state: PrescriptionState,
  prescriptionId: string,
  part: Partial<DeliveryOrderDraft>,
): PrescriptionState {
  const order = state.prescriptionDeliveryOrder;
  return order?.prescriptionId === prescriptionId
    ? { ...state, prescriptionDeliveryOrder: { ...order, ...part } }
    : state;
}

const request = requestsOf(initialState);

export const prescriptionFeature = createFeature({
  name: 'prescription',
  reducer: createReducer(
    initialState,
    on(PrescriptionActions.deliveryOrPickUpProcessAborted, (): PrescriptionState => initialState),

    // Sent home
    on(
      PrescriptionActions.selectOnlinePharmacy,
      (state, { prescriptionId, pharmacyId }): PrescriptionState => {
        // What was filled in for another prescription does not count for this one.
        const known = state.prescriptionDeliveryOrder;
        const order = known?.prescriptionId === prescriptionId ? known : undefined;
        const typed = order?.typedAnswers;
        return {
          ...state,
          prescriptionDeliveryOrder: {
            ...order,
            prescriptionId,
            pharmacyId,
            // Each pharmacy asks what the user takes from others.
            typedAnswers: typed && { ...typed, takeMedicaments: null },
            pharmacyQuestions: undefined,
          },
        };
      },
    ),
    on(PrescriptionActions.deliveryAddressTyped, (state, { prescriptionId, addresses }): PrescriptionState =>
      withDelivery(state, prescriptionId, { typedAddresses: addresses, deliveryAddress: undefined }),
    ),
    on(
      PrescriptionActions.deliveryAddressUpdated,
      (state, { prescriptionId, billingAddress, deliveryAddress }): PrescriptionState =>
        withDelivery(state, prescriptionId, { billingAddress, deliveryAddress }),
    ),
    on(
      PrescriptionActions.deliveryQuestionnaireTyped,
      (state, { prescriptionId, answers }): PrescriptionState =>
        withDelivery(state, prescriptionId, { typedAnswers: answers, pharmacyQuestions: undefined }),
    ),
    on(
      PrescriptionActions.deliveryQuestionnaireUpdated,
      (state, { prescriptionId, pharmacyQuestionnaire }): PrescriptionState =>
        withDelivery(state, prescriptionId, { pharmacyQuestions: pharmacyQuestionnaire }),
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
      request.loading('sendRequest'),
    ),
    on(
      PrescriptionActions.sendDeliveryOrderSuccess,
      PrescriptionActions.sendPickUpOrderSucceeded,
      request.succeeded('sendRequest', 'prescriptionId'),
    ),
    on(
      PrescriptionActions.sendDeliveryOrderFailure,
      PrescriptionActions.sendPickUpOrderFailed,
      PrescriptionActions.prescriptionAlreadyRedeemed,
      request.failed('sendRequest'),
    ),
  ),
});

export const { selectPrescriptionDeliveryOrder, selectPrescriptionPickUpOrder, selectSendRequest } =
  prescriptionFeature;

/** An order is on its way: no second one, and no leaving. */
export const selectLoading = createSelector(selectSendRequest, ({ loading }) => loading);
export const selectOrderedPrescriptionId = createSelector(selectSendRequest, ({ data }) => data);
