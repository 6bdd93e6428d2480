import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PLATFORM } from '@vylo/core/device/platform';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { setUpApp } from '../../../testing/app';
import { YoutubePlayerComponent } from './youtube-player.component';

/** As much of the player as its users notice. */
class PlayerScript {
  static last: PlayerScript;
  readonly listeners = new Map<string, (event: { data: number; target: PlayerScript }) => void>();
  constructor(
    _: Element,
    readonly options: { host: string },
  ) {
    PlayerScript.last = this;
  }
  addEventListener = (name: string, listener: () => void) => this.listeners.set(name, listener);
  removeEventListener = () => undefined;
  getPlayerState = () => 1;
  getPlaybackRate = () => 1;
  getVideoUrl = () => 'https://youtu.be/film';
  getDuration = () => 212.3456;
  getCurrentTime = () => 10;
  setSize = () => undefined;
  destroy = () => undefined;
  tell = (name: string, data = 0) => this.listeners.get(name)?.({ data, target: this });
}

describe('video player', () => {
  it('tells what the user does with the film, and nothing to anybody before', async () => {
    vi.stubGlobal('YT', { Player: PlayerScript });
    const sent: UiTrackingEvent[] = [];
    const listen = (event: Event) => sent.push((event as CustomEvent<UiTrackingEvent>).detail);
    document.addEventListener(TRACKING_EVENT, listen);
    onTestFinished(() => {
      document.removeEventListener(TRACKING_EVENT, listen);
      vi.unstubAllGlobals();
    });
    setUpApp();
    const fixture = TestBed.createComponent(YoutubePlayerComponent, {
      bindings: [inputBinding('videoId', () => 'film')],
    });
    await fixture.whenStable();
    expect(PlayerScript.last).toBeUndefined();
    fixture.componentInstance.pauseVideo();

    (fixture.nativeElement as HTMLElement).querySelector('button')?.click();
    await fixture.whenStable();
    const player = PlayerScript.last;
    expect(player.options.host).toContain('nocookie');
    player.tell('onReady');
    const [ended, playing, paused, buffering] = [0, 1, 2, 3];
    for (const state of [buffering, playing, paused, playing, ended, playing]) {
      player.tell('onStateChange', state);
    }
    for (const rate of [1, 1.5, 1]) player.tell('onPlaybackRateChange', rate);

    expect(sent.map(({ schema }) => schema.media_interaction_type)).toEqual([
      'play',
      'pause',
      'resume',
      'stop',
      'replay',
      'faster',
      'slower',
    ]);
    expect(sent[0]?.schema).toMatchObject({
      label: 'https://youtu.be/film',
      options: { media_duration: '212.35', media_duration_position: '10.00' },
    });
  });

  it('leaves the film to YouTube on an iPhone', async () => {
    const opened = vi.spyOn(window, 'open').mockReturnValue(null);
    setUpApp([{ provide: PLATFORM, useValue: 'ios' }]);
    const fixture = TestBed.createComponent(YoutubePlayerComponent, {
      bindings: [inputBinding('videoId', () => 'film')],
    });
    await fixture.whenStable();
    (fixture.nativeElement as HTMLElement).querySelector('button')?.click();
    expect(opened.mock.lastCall?.[0]).toBe('https://www.youtube.com/watch?v=film');
  });
});
