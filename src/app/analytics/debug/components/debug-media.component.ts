/*
 * Holds the small state behind a gallery of cards and a video player: a list of card names and a
 * number that starts at 0, both as signals, so the OnPush view follows each change. The inline
 * styles pull the swiper and the player out by the page padding, so they reach past the padded
 * content.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { SwiperComponent } from '@vylo/ui/carousel/swiper.component';
import { YoutubePlayerComponent } from '@vylo/ui/carousel/youtube-player.component';
import { SwiperSlideDirective } from '@vylo/ui/directives/swiper-slide.directive';

@Component({
  selector: 'vylo-debug-media',
  imports: [ButtonComponent, CardComponent, SwiperComponent, SwiperSlideDirective, YoutubePlayerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './debug-media.component.html',
  styleUrl: './debug-section.scss',
  styles: `
    vylo-swiper,
    vylo-youtube-player {
      margin-inline: calc(-1 * var(--vylo-page-padding));
    }

    vylo-card {
      width: calc(100vw - 2 * var(--vylo-page-padding));
    }
  `,
  host: { class: 'stack' },
})
export class DebugMediaComponent {
  protected readonly texts = injectTexts();
  protected readonly cards = signal(['A', 'B', 'C', 'D']);
  protected readonly active = signal(0);

  /**
   * Filters into a new array, since a signal only notifies on a new reference. Hiding 'B' leaves
   * A, C and D; an unknown name leaves the content as it was.
   */
  protected hide(card: string): void {
    this.cards.update((cards) => cards.filter((other) => other !== card));
  }
}
