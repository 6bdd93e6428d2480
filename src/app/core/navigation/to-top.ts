import type { IonContent } from '@ionic/angular/ion-content';

/** What comes next begins at the top. In a low window the page scrolls as a whole, and its content doesn't. */
export function toTop(content: IonContent, milliseconds = 0): void {
  void content.scrollToTop(milliseconds);
  content['el'].closest('.ion-page')?.scrollTo({ top: 0 });
}
