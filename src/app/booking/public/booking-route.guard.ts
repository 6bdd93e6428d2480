import { accountGuard } from '@vylo/identity/public/account.guard';

/** For pages on which appointments are booked, and for those that exist: both belong to an account. */
export const BookingRouteGuard = accountGuard;
