import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { YouTubePlayer } from '@angular/youtube-player';
import { openOutside } from '@vylo/core/device/open-outside';
import { PLATFORM } from '@vylo/core/device/platform';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** As the player numbers its states. */
const ENDED = 0;
const PLAYING = 1;
const PAUSED = 2;

type Interaction = 'play' | 'resume' | 'pause' | 'stop' | 'replay' | 'faster' | 'slower';

/** A film from YouTube, which hears of the user only once the user wants to see it. */
@Component({
  selector: 'vylo-youtube-player',
  imports: [IconComponent, YouTubePlayer],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (isWanted()) {
      <youtube-player
        disableCookies
        [videoId]="videoId()"
        [width]="width()"
        [height]="height()"
        [playerVars]="playerVars"
        (stateChange)="follow($event)"
        (playbackRateChange)="followRate($event.data)"
        (apiChange)="playbackRate = $event.target.getPlaybackRate()"
      />
    } @else {
      <button type="button" [style.height.px]="height()" (click)="watch()">
        <vylo-icon name="vylo-essential-play" size="xxxl" />
        {{ texts().common.components.video.play }}
      </button>
    }
  `,
  styleUrl: './youtube-player.component.scss',
})
export class YoutubePlayerComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isIPhone = inject(PLATFORM) === 'ios';
  private readonly player = viewChild(YouTubePlayer);
  private ended = false;
  private paused = false;
  protected playbackRate = 1;
  protected readonly texts = injectTexts();
  protected readonly playerVars: YT.PlayerVars = { autoplay: 1, modestbranding: 1, rel: 0 };
  protected readonly isWanted = signal(false);

  readonly videoId = input.required<string>();
  readonly width = input(window.innerWidth);
  readonly height = input(window.innerWidth / 1.77);

  readonly stateChange = output<YT.OnStateChangeEvent>();

  /** An iPhone doesn't tell YouTube which app asks, and YouTube then refuses to play within it. */
  protected watch(): void {
    if (this.isIPhone) openOutside(`https://www.youtube.com/watch?v=${this.videoId()}`);
    else this.isWanted.set(true);
  }

  pauseVideo(): void {
    this.player()?.pauseVideo();
  }

  stopVideo(): void {
    this.player()?.stopVideo();
  }

  /** Seconds. */
  getCurrentTime(): number {
    return this.player()?.getCurrentTime() ?? 0;
  }

  protected follow(event: YT.OnStateChangeEvent): void {
    if (event.data === PLAYING) {
      this.track(this.ended ? 'replay' : this.paused ? 'resume' : 'play');
      this.ended = false;
      this.paused = false;
    } else if (event.data === PAUSED) {
      this.track('pause');
      this.paused = true;
    } else if (event.data === ENDED) {
      this.track('stop');
      this.ended = true;
    }
    this.stateChange.emit(event);
  }

  protected followRate(rate: number): void {
    if (rate !== this.playbackRate) this.track(rate > this.playbackRate ? 'faster' : 'slower');
    this.playbackRate = rate;
  }

  private track(interaction: Interaction): void {
    const player = this.player();
    if (!player) return;
    trackUiEvent({
      element: this.host,
      schema: {
        trigger: 'select',
        label: player.getVideoUrl(),
        component: 'media',
        component_event: 'media_interaction',
        media_type: 'video',
        media_interaction_type: interaction,
        options: {
          media_duration: player.getDuration().toFixed(2),
          media_duration_position: player.getCurrentTime().toFixed(2),
        },
      },
    });
  }
}
