import { RouterTestingHarness } from '@angular/router/testing';

/** The page that shows, and what a user finds and taps on it. After `setUpApp`. */
export async function openPages() {
  const harness = await RouterTestingHarness.create();
  const settle = () => harness.fixture.whenStable();
  const page = () => harness.routeNativeElement as HTMLElement;
  const button = (text: string) =>
    [...page().querySelectorAll('button')].find((each) => each.textContent.trim() === text);
  return {
    harness,
    settle,
    page,
    button,
    tap: async (text: string): Promise<void> => {
      button(text)?.click();
      await settle();
    },
  };
}
