/**
 * What a browser has in place of a phone's camera, photo library and files. Safari opens it only during a tap: whoever
 * fetches a plugin first, or waits until a menu is gone, gets no answer at all.
 */
export async function askForFiles(
  question: Partial<Pick<HTMLInputElement, 'accept' | 'capture' | 'multiple'>>,
): Promise<File[]> {
  const input = document.createElement('input');
  Object.assign(input, question, { type: 'file', hidden: true });
  document.body.append(input);
  const isAnswered = new Promise((resolve) => (input.onchange = input.oncancel = resolve));
  input.click();
  await isAnswered;
  input.remove();
  return [...(input.files ?? [])];
}
