/** A call-back is booked, or moved, on one page. */
export type CallbackBookingStep = 'TIME_SLOTS' | 'ADDITIONAL_DATA' | 'SENT';
