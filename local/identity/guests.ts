import { type Account, findAccount, removeAccount } from '../accounts.ts';

/** A guest of earlier versions logs in with a real account: what the guest had told moves over, once. */
export function takeOverGuest(account: Account, asked: Record<string, string>): void {
  const { guestUsername, guestPassword, birthdate, gender, height, weight } = asked;
  const guest = findAccount(guestUsername);
  if (!guest || guest === account || guest.password !== guestPassword) return;
  removeAccount(guest);
  account.profile = {
    ...(birthdate && { birthdate }),
    ...((gender === 'm' || gender === 'f') && { gender }),
    ...(height && { height: Number(height) }),
    ...(weight && { weight: Number(weight) }),
    ...account.profile,
    basicInsurance: account.profile.basicInsurance ?? guest.profile.basicInsurance,
  };
}
