/*
 * Redeems prescriptions by mail order or at a pharmacy, and marks them as read. Both ways of
 * redeeming first settle which pharmacy is meant and then meet in redeem, which alone checks and
 * changes the status. The prescriptions are records of the account, changed in place.
 */
import { type Context, Hono } from 'hono';
import { isValid, parseISO } from 'date-fns';
import { HomeDeliveryPharmacy } from '../../src/app/pharmacy/public/home-delivery-pharmacy.ts';
import type { HomeRedeemRequest } from '../../src/app/pharmacy/public/prescription-order.ts';
import { PHARMACIES, pickUpPharmacies } from './pharmacy-samples.ts';
import { recordKind } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

/**
 * Starts as active, the one status that redeem accepts.
 */
const prescriptionRecords = recordKind('PRESCRIPTION', ({ dateTime }, { profile }) => ({
  status: 'active',
  issueDateTime: dateTime,
  medications: [
    {
      name: 'Ibuprofen 400 mg',
      atcCode: 'M01AE01',
      posology: {
        timing: [
          { event: '08:00', dose: '1' },
          { event: '20:00', dose: '1' },
        ],
      },
    },
  ],
  doctor: {
    name: 'Dr. med. Nora Huber',
    specialty: '1051',
    address: { street: 'Steinengraben 5', postalCode: '4051', city: 'Basel' },
    telephone: '+41615550144',
  },
  patient: {
    name: [profile.firstName, profile.lastName].join(' '),
    birthDate: profile.birthdate ?? undefined,
  },
}));

/**
 * The keys of HomeDeliveryPharmacy serve as names, its values as the ids that orders refer to.
 */
const mailOrder = Object.entries(HomeDeliveryPharmacy).map(([name, id]) => ({ id, name }));

export function prescriptions(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.post('/:id/home-redeem', async (context) => {
    const order = await context.req.json<HomeRedeemRequest>();
    // An incomplete order and an unknown mail-order pharmacy both arrive as undefined. redeem
    // answers them with 400, but only once the prescription is found.
    return redeem(
      context,
      isComplete(order) ? mailOrder.find(({ id }) => id === order.pharmacyId) : undefined,
    );
  });
  app.post('/:id/pharmacy-redeem', async (context) => {
    const { pharmacyId } = await context.req.json<{ pharmacyId: string }>();
    // Being listed is not enough, the pharmacy must also take orders for pick-up. Here the
    // pharmacy is refused before the prescription is looked up.
    const pharmacy = PHARMACIES.find(({ id }) => id === pharmacyId && pickUpPharmacies.has(id));
    return pharmacy ? redeem(context, pharmacy) : refuse(context, 400, 'WRONG_PHARMACY');
  });
  app.post('/:id/mark-as-read', (context) => {
    const prescription = prescriptionRecords.find(context.get('account'), context.req.param('id'));
    if (!prescription) return refuse(context, 404, 'UNKNOWN_PRESCRIPTION');
    prescription.read = true;
    return context.body(null, 204);
  });
  return app;
}

/** Once. Without a pharmacy the order made no sense. */
function redeem(context: Context<Signed, '/:id/*'>, pharmacy?: { id: string; name: string }) {
  const prescription = prescriptionRecords.find(context.get('account'), context.req.param('id'));
  if (!prescription) return refuse(context, 404, 'UNKNOWN_PRESCRIPTION');
  if (!pharmacy) return refuse(context, 400, 'INVALID_ORDER');
  // Has to come before the next check, which would report an expired prescription as already
  // redeemed.
  if (prescription.status === 'expired') return refuse(context, 409, 'EXPIRED');
  if (prescription.status !== 'active') return refuse(context, 409, 'ALREADY_REDEEMED');
  // There is no await between check and change, so of two requests at once only one gets through.
  prescription.status = 'redeemed';
  // Only id and name are kept, as a pharmacy from PHARMACIES carries far more.
  prescription.pharmacy = { id: pharmacy.id, name: pharmacy.name };
  return context.body(null, 204);
}

/**
 * Blank texts count as missing. A date of birth may be null, but if given it must exist:
 * 1985-02-30 is refused.
 */
function isComplete({ deliveryFullName, deliveryAddress, pharmacyQuestions }: HomeRedeemRequest): boolean {
  const { name, surname } = deliveryFullName;
  const { address, postalCode, city } = deliveryAddress;
  const { expectedDateOfBirth } = pharmacyQuestions;
  return (
    [name, surname, address, postalCode, city].every((text) => text?.trim()) &&
    (expectedDateOfBirth === null || isValid(parseISO(expectedDateOfBirth)))
  );
}
