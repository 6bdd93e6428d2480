import type { IonContent } from '@ionic/angular/ion-content';

const PAGE_SETTLES_IN_MS = 100;
const DURATION_IN_MS = 500;

/** For pages that keep their place when the user comes back, but had better start anew. */
export async function scrollContentToTop(content: IonContent): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, PAGE_SETTLES_IN_MS));
  const { scrollTop } = await content.getScrollElement();
  if (scrollTop > 0) await content.scrollToTop(DURATION_IN_MS);
}
