/** Whether the server answers at all. A browser also calls itself online on a line that carries nothing. */
export const isReachable = (address: string): Promise<boolean> =>
  fetch(address, { method: 'HEAD', cache: 'no-store' }).then(
    () => true,
    () => false,
  );
