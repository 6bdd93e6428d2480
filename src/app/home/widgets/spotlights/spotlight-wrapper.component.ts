import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { trackUiEvent, trackingLabelFromElement } from '@vylo/core/tracking/ui-event-tracking';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Spotlight } from '../../public/layout-config';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { type SideName, getSelectedSpotlightSide, iconColorOf } from './spotlight-card';
import { SpotlightSideComponent } from './spotlight-side.component';
import { StaticLoadingSpotlightComponent } from './static-loading-spotlight.component';

/** A spotlight card. One with a back can be turned over. */
@Component({
  selector: 'vylo-spotlight-wrapper',
  imports: [IconComponent, SpotlightSideComponent, StaticLoadingSpotlightComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './spotlight-wrapper.component.html',
  styleUrl: './spotlight-wrapper.component.scss',
})
export class SpotlightWrapperComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly texts = injectTexts();

  readonly spotlight = input.required<Spotlight>();
  /** The card's place in the carousel, from 0. */
  readonly step = input.required<number>();

  protected readonly shownSide = signal<SideName>('front');
  protected readonly sides = computed((): SideName[] =>
    this.spotlight().backside ? ['front', 'back'] : ['front'],
  );
  protected readonly iconColor = computed(() =>
    iconColorOf(getSelectedSpotlightSide(this.spotlight(), this.shownSide())),
  );

  protected flip(): void {
    const { payload, frontside } = this.spotlight();
    this.shownSide.update((side) => (side === 'front' ? 'back' : 'front'));
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        component: 'card',
        component_event: 'card_flip',
        // Treatments and people stay on the phone.
        label: payload ? frontside.type : trackingLabelFromElement(this.element),
      },
    });
  }
}
