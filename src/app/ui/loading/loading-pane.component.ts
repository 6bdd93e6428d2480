import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { RequestState } from '@vylo/core/request/request-state';
import { injectTexts } from '@vylo/core/texts/texts';
import { LoadingContainerErrorComponent } from './loading-container-error.component';
import { LoadingContainerLoadingComponent } from './loading-container-loading.component';
import { LoadingContainerComponent } from './loading-container.component';
import { SkeletonComponent, type SkeletonLayout } from './skeleton.component';

/** Something that loads, or could not be loaded. What is there already stays while it is loaded anew. */
@Component({
  selector: 'vylo-loading-pane',
  imports: [
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-container [requestState]="pending()">
      <vylo-loading-container-loading>
        <!-- Slots exist while they are hidden. -->
        @if (pending()?.loading) {
          <vylo-skeleton [layout]="skeleton()" [repeat]="4" />
        }
      </vylo-loading-container-loading>
      <vylo-loading-container-error [error]="pending()?.error" (retry)="retry.emit()" />
      <ng-content />
    </vylo-loading-container>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class LoadingPaneComponent {
  protected readonly texts = injectTexts();

  /** Without data it is on its way, until there is an error. */
  readonly requestState = input.required<Pick<RequestState<unknown>, 'data' | 'error'>>();
  readonly skeleton = input.required<SkeletonLayout>();
  readonly retry = output();

  protected readonly pending = computed(() => {
    const { data, error } = this.requestState();
    return data ? undefined : { loading: !error, error };
  });
}
