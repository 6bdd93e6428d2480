import { ChangeDetectionStrategy, Component, computed, signal } from '@angular/core';
import {
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent, type SkeletonLayout } from '@vylo/ui/loading/skeleton.component';

const STATES = { loaded: requestSucceeded, loading: requestLoading, failed: requestFailed };

@Component({
  selector: 'vylo-debug-loading',
  imports: [ButtonComponent, ListItemComponent, LoadingContainerComponent, SkeletonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-loading.component.html',
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugLoadingComponent {
  protected readonly texts = injectTexts();
  protected readonly states = Object.keys(STATES) as (keyof typeof STATES)[];
  protected readonly state = signal<keyof typeof STATES>('loaded');
  protected readonly request = computed(() => STATES[this.state()](initialRequestState()));
  protected readonly layouts: SkeletonLayout[] = [
    'navigation',
    'accordion-open',
    'accordion-closed',
    'top',
    'card',
    'filter-button',
  ];
}
