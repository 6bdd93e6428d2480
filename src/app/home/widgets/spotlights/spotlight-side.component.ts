import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  forwardRef,
  inject,
  input,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { isSecondTap } from '@vylo/core/device/second-tap';
import { trackUiEvent, trackingLabelFromElement } from '@vylo/core/tracking/ui-event-tracking';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Spotlight } from '../../public/layout-config';
import { LayoutActions } from '../../public/layout.store';
import { CardFace, CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ContentSpotlightComponent } from './content-spotlight.component';
import { ReminderSpotlightComponent } from './reminder-spotlight.component';
import { type SideName, iconColorOf, toSpotlightCard } from './spotlight-card';

/** One face of a spotlight: a card that leads somewhere, and that the user may be rid of. */
@Component({
  selector: 'vylo-spotlight-side',
  imports: [CardTrackingDirective, ContentSpotlightComponent, IconComponent, ReminderSpotlightComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './spotlight-side.component.html',
  styleUrl: './spotlight-side.component.scss',
  host: { '(click)': 'onClick()' },
  providers: [{ provide: CardFace, useExisting: forwardRef(() => SpotlightSideComponent) }],
})
export class SpotlightSideComponent implements CardFace {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly iconColorOf = iconColorOf;

  readonly spotlight = input.required<Spotlight>();
  readonly side = input.required<SideName>();
  /** The card's place in the carousel, from 0. */
  readonly step = input.required<number>();
  /** Whether this is the face that shows. */
  readonly active = input(true);

  protected readonly card = computed(() => toSpotlightCard(this.spotlight(), this.side(), this.texts()));
  protected readonly isLinked = computed(() => Boolean(this.card().externalLink || this.card().routerLink));

  /** For those who cannot see the card. */
  protected readonly name = computed(() => {
    const { cardText, testifierText, linkText } = this.card();
    return [cardText, testifierText, linkText].filter(Boolean).join(' – ');
  });

  /** A reminder tells of people and treatments, which stay on the phone. */
  protected readonly trackingLabel = computed(() => (this.card().appointment ? this.card().type : undefined));

  protected onClick(): void {
    if (this.isLinked()) this.store.dispatch(LayoutActions.spotlightCardClicked(this.tap()));
  }

  protected onHide(event: Event): void {
    event.stopPropagation();
    // A second tap would hide the card that has just come.
    if (isSecondTap(event)) return;
    const { id } = this.spotlight();
    this.store.dispatch(LayoutActions.spotlightCardHidden({ ...this.tap(), id }));
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        component: 'card',
        component_event: 'card_state',
        label: trackingLabelFromElement(this.element),
        start_state: 'visible',
        end_state: 'hidden',
      },
      businessObjects: [{ entity_id: id, entity_type: 'spotlight' }],
    });
  }

  private tap() {
    const { type, externalLink, routerLink } = this.card();
    return { spotlightType: type, side: this.side(), step: this.step(), externalLink, routerLink };
  }
}
