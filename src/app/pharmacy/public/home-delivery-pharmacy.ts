/** Mail-order pharmacies that send what a prescription names, and their ids at the backend. */
export const HomeDeliveryPharmacy = {
  MediService: 'org-2b3e30e39fa335969a1cea00e02db770',
  ZurRose: 'org-49de6b14e41334ddd7cf71c426c58406',
  Amavita: 'org-2a7bb37c371a1c84596af2715f80a465',
} as const;
/** The name that people know the pharmacy by. */
export type HomeDeliveryPharmacyName = keyof typeof HomeDeliveryPharmacy;

export const getHomeDeliveryPharmacyName = (
  id: string | null | undefined,
): HomeDeliveryPharmacyName | undefined =>
  (Object.keys(HomeDeliveryPharmacy) as HomeDeliveryPharmacyName[]).find(
    (name) => HomeDeliveryPharmacy[name] === id,
  );
