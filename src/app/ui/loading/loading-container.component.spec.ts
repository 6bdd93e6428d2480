import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
} from '@vylo/core/request/request-state';
import { TEXTS, setUpApp } from '../../../testing/app';
import { LoadingContainerErrorComponent } from './loading-container-error.component';
import { LoadingContainerLoadingComponent } from './loading-container-loading.component';
import { LoadingContainerComponent } from './loading-container.component';

@Component({
  imports: [LoadingContainerComponent, LoadingContainerErrorComponent, LoadingContainerLoadingComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-container
      class="bare"
      [requestState]="state()"
      [infiniteLoad]="isPaged()"
      [isFirstLoad]="isFirst()"
    >
      content
      <vylo-loading-container>
        <vylo-loading-container-error>of another container</vylo-loading-container-error>
      </vylo-loading-container>
    </vylo-loading-container>
    <vylo-loading-container
      class="full"
      [requestState]="state()"
      [infiniteLoad]="isPaged()"
      [isFirstLoad]="isFirst()"
    >
      content
      <vylo-loading-container-loading>waiting</vylo-loading-container-loading>
      <vylo-loading-container-error>try again</vylo-loading-container-error>
    </vylo-loading-container>
  `,
})
class HostComponent {
  readonly state = signal<RequestState<unknown> | undefined>(undefined);
  readonly isPaged = signal(false);
  readonly isFirst = signal(false);
}

const initial = initialRequestState();
const { loading } = TEXTS.common.messages;
const { dataLoadingError } = TEXTS.common.error;

describe('loading container', () => {
  it.each`
    case                             | state                             | paged    | first    | bare                | full
    ${'without a request'}           | ${undefined}                      | ${false} | ${false} | ${'content'}        | ${'content'}
    ${'before a request'}            | ${initial}                        | ${false} | ${false} | ${'content'}        | ${'content'}
    ${'while it runs'}               | ${requestLoading(initial)}        | ${false} | ${false} | ${loading}          | ${'waiting'}
    ${'while the first page loads'}  | ${requestLoading(initial)}        | ${true}  | ${true}  | ${loading}          | ${'waiting'}
    ${'while a further page loads'}  | ${requestLoading(initial)}        | ${true}  | ${false} | ${'content'}        | ${'content'}
    ${'after a failure with words'}  | ${requestFailed(initial, 'Oops')} | ${false} | ${false} | ${'Oops'}           | ${'try again'}
    ${'after a failure without'}     | ${requestFailed(initial)}         | ${false} | ${false} | ${dataLoadingError} | ${'try again'}
    ${'after a further page failed'} | ${requestFailed(initial)}         | ${true}  | ${false} | ${dataLoadingError} | ${'try again'}
  `('shows what fits $case', async ({ state, paged, first, bare, full }) => {
    setUpApp();
    const fixture = TestBed.createComponent(HostComponent);
    fixture.componentInstance.state.set(state);
    fixture.componentInstance.isPaged.set(paged);
    fixture.componentInstance.isFirst.set(first);
    await fixture.whenStable();
    const textOf = (selector: string) =>
      (fixture.nativeElement as HTMLElement).querySelector(selector)?.textContent.trim();
    expect([textOf('.bare'), textOf('.full')]).toEqual([bare, full]);
  });
});
