import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import type { injectPageAppointment } from '../public/page-appointment';

/** An appointment that the user has, as its page shows it inside the element; or that it no longer exists. */
@Component({
  selector: 'vylo-booked-appointment',
  imports: [ButtonComponent, LoadingContainerComponent, LoadingContainerErrorComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-loading-container
      class="stack"
      skeleton="card"
      [repeat]="2"
      [requestState]="page().appointment() ? undefined : page().request()"
    >
      <vylo-loading-container-error [text]="texts().common.error.requestFailed" (retry)="page().retry()" />
      <ng-content />
      @if (isGone()) {
        <p role="status">{{ texts().genericAppointment.detail.gone }}</p>
        <vylo-button
          type="secondary"
          buttonRouterLink="/page/dossier"
          routerDirection="root"
          [buttonText]="texts().common.actions.toOverview"
        />
      }
    </vylo-loading-container>
  `,
  host: { class: 'stack' },
})
export class BookedAppointmentComponent {
  protected readonly texts = injectTexts();

  readonly page = input.required<ReturnType<typeof injectPageAppointment>>();

  protected readonly isGone = computed(() => {
    const { success, data } = this.page().request();
    return success && !data;
  });
}
