import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { RequestState } from '@vylo/core/request/request-state';
import { LoadingContainerComponent } from './loading-container.component';
import type { SkeletonLayout } from './skeleton.component';

/** Something that loads, or could not be loaded. What is there already stays while it is loaded anew. */
@Component({
  selector: 'vylo-loading-pane',
  imports: [LoadingContainerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-container
      [skeleton]="skeleton()"
      [repeat]="4"
      [requestState]="pending()"
      (retry)="retry.emit()"
    >
      <ng-content />
    </vylo-loading-container>
  `,
  host: { class: 'stack' },
})
export class LoadingPaneComponent {
  /** Without data it is on its way, until there is an error. */
  readonly requestState = input.required<Pick<RequestState<unknown>, 'data' | 'error'>>();
  readonly skeleton = input.required<SkeletonLayout>();
  readonly retry = output();

  protected readonly pending = computed(() => {
    const { data, error } = this.requestState();
    return data ? undefined : { loading: !error, error };
  });
}
