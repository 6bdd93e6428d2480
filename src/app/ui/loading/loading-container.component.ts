import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  contentChild,
  input,
  output,
} from '@angular/core';
import type { RequestState } from '@vylo/core/request/request-state';
import { injectTexts } from '@vylo/core/texts/texts';
import { LoadingContainerErrorComponent } from './loading-container-error.component';
import { LoadingContainerLoadingComponent } from './loading-container-loading.component';
import { SkeletonComponent, type SkeletonLayout } from './skeleton.component';

/**
 * Shows a placeholder while a request runs, a way on after it failed, and its content otherwise.
 * The content exists while it is hidden, so it must bear absent data.
 */
@Component({
  selector: 'vylo-loading-container',
  imports: [LoadingContainerErrorComponent, SkeletonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './loading-container.component.html',
  styles: `
    :host {
      display: block;
    }
  `,
  host: { '[attr.aria-busy]': 'isLoading()' },
})
export class LoadingContainerComponent {
  protected readonly texts = injectTexts();

  readonly requestState = input<Pick<RequestState<unknown>, 'loading' | 'error'>>();
  /** What stands there meanwhile. With it, a failure offers another try. */
  readonly skeleton = input<SkeletonLayout>();
  readonly repeat = input<number>();
  readonly retry = output();
  readonly loadingMessage = input<string>();
  /** The list grows page by page and stays on the screen while the next page loads. */
  readonly infiniteLoad = input(false, { transform: booleanAttribute });
  /** With `infiniteLoad`: no page has arrived yet. */
  readonly isFirstLoad = input(false, { transform: booleanAttribute });

  // Only its own: a container inside the content has slots, too.
  protected readonly loadingSlot = contentChild(LoadingContainerLoadingComponent, { descendants: false });
  protected readonly errorSlot = contentChild(LoadingContainerErrorComponent, { descendants: false });

  protected readonly isLoading = computed(
    () => Boolean(this.requestState()?.loading) && (!this.infiniteLoad() || this.isFirstLoad()),
  );
  protected readonly hasFailed = computed(() => Boolean(this.requestState()?.error));
  /** A failure without words of its own is stored as a mere mark. */
  protected readonly errorText = computed(() => {
    const error = this.requestState()?.error;
    return typeof error === 'string' ? error : this.texts().common.error.dataLoadingError;
  });
}
