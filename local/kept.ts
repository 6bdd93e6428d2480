import type { Account } from './accounts.ts';

/**
 * What an area keeps for each person: made when it is first asked for, gone with the account.
 *   const labelsOf = keptFor(() => [] as Label[]);
 */
export function keptFor<Kept>(start: (account: Account) => Kept): (account: Account) => Kept {
  const kept = new WeakMap<Account, Kept>();
  return (account) => {
    const known = kept.get(account) ?? start(account);
    kept.set(account, known);
    return known;
  };
}
