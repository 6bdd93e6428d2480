/** What a browser does when a person types, pastes or deletes until the field holds the text. */
export function typeInto(field: Element | null, text: string): void {
  const element = field as HTMLInputElement | HTMLTextAreaElement;
  element.value = text;
  element.dispatchEvent(new Event('input', { bubbles: true }));
}

/** The field under a label, as a person finds it. */
export function fieldByLabel(page: Element, label: string): HTMLInputElement {
  const found = [...page.querySelectorAll('label')].find((element) => element.textContent.includes(label));
  const field = found?.control ?? page.querySelector(`[id="${found?.htmlFor}"]`);
  if (!field) throw new Error(`No field with the label "${label}"`);
  return field as HTMLInputElement;
}
