/** Whether the app's own button is grey. Keys still reach it, so that it lacks the attribute "disabled". */
export const isDisabled = (button: Element | null | undefined): boolean | undefined =>
  button?.matches('[aria-disabled]');
