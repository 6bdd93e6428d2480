import { ChangeDetectionStrategy, Component } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';

/** The place of a card that is on its way. */
@Component({
  selector: 'vylo-static-loading-spotlight',
  imports: [IonSkeletonText],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-skeleton-text animated style="width: 70%; height: 2rem" />
    <ion-skeleton-text animated style="height: 1.5rem" />
    <ion-skeleton-text animated style="height: 1.5rem" />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: var(--vylo-space-s);
      height: 11.5rem;
      padding: var(--vylo-card-padding);
      border-radius: var(--vylo-border-radius);
      background: var(--vylo-color-white);
      box-shadow: var(--vylo-shadow);
    }
  `,
  host: { 'aria-hidden': 'true' },
})
export class StaticLoadingSpotlightComponent {}
