import { ChangeDetectionStrategy, Component, inject, viewChild } from '@angular/core';
import { Store } from '@ngrx/store';
import { inAppBrowserOpen } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { YoutubePlayerComponent } from '@vylo/ui/carousel/youtube-player.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** How it is done, what for, and by whom. */
@Component({
  selector: 'vylo-blood-donation-info',
  imports: [ButtonComponent, CardComponent, NoticeComponent, PageFrameComponent, YoutubePlayerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let info = texts().bloodDonation.info;
    <vylo-page-frame largeTitle defaultHref="/blood-donation/start" [title]="info.title">
      @if (info.videoId) {
        <vylo-youtube-player [videoId]="info.videoId" />
        @if (language() === 'en') {
          <vylo-notice type="info" [infoText]="info.videoUnavailable" />
        }
      }
      <vylo-card><div class="rich-text" [innerHTML]="info.howContent"></div></vylo-card>
      <h2>{{ info.whyTitle }}</h2>
      <vylo-card><div class="rich-text" [innerHTML]="info.whyContent"></div></vylo-card>
      <h2>{{ info.whoTitle }}</h2>
      <vylo-card><div class="rich-text" [innerHTML]="info.whoContent"></div></vylo-card>
      <vylo-button [buttonText]="info.donationCheck" (buttonClick)="openCheck()" />
      <vylo-button
        type="secondary"
        buttonRouterLink="/blood-donation/search"
        [buttonText]="texts().bloodDonation.common.findDonationCenter"
      />
    </vylo-page-frame>
  `,
})
export class BloodDonationInfoPage {
  private readonly film = viewChild(YoutubePlayerComponent);
  private readonly store = inject(Store);

  protected readonly language = this.store.selectSignal(selectLanguage);
  protected readonly texts = injectTexts();

  ionViewDidLeave(): void {
    this.film()?.stopVideo();
  }

  protected openCheck(): void {
    this.film()?.pauseVideo();
    this.store.dispatch(inAppBrowserOpen({ url: this.texts().bloodDonation.info.donationCheckUrl }));
  }
}
