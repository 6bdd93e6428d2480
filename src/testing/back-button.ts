/** What the kit does with the phone's button: of the highest priority the last listener gets it. */
export function pressBack(): void {
  const listeners: { priority: number; handler: () => void }[] = [];
  const register = (priority: number, handler: () => void) => listeners.push({ priority, handler });
  document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
  listeners
    .sort((a, b) => a.priority - b.priority)
    .at(-1)
    ?.handler();
}
