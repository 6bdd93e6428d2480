import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { Language } from '@vylo/core/texts/language';
import { injectTexts } from '@vylo/core/texts/texts';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { YoutubePlayerComponent } from '@vylo/ui/carousel/youtube-player.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** What the dossier is for. */
@Component({
  selector: 'vylo-education-info',
  imports: [
    AccordionComponent,
    ButtonComponent,
    HyperlinkPipe,
    NoticeComponent,
    PageFrameComponent,
    ServiceDirective,
    YoutubePlayerComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/" [title]="texts().dossier.education.title">
      @if (filmId(); as id) {
        <vylo-youtube-player [videoId]="id" />
      }
      <vylo-notice type="info" [infoText]="texts().dossier.education.info.text" />
      @for (article of articles; track article) {
        @let text = texts().dossier.education[article];
        <vylo-accordion [title]="text.title">
          <div class="rich-text" [innerHTML]="text.content | hyperlink"></div>
        </vylo-accordion>
      }
      <vylo-button
        *vyloService="'Dossier.upload'; checksCompleted: upload"
        type="secondary"
        [buttonText]="texts().dossier.education.actions.uploadDocument"
        (buttonClick)="upload()"
      />
    </vylo-page-frame>
  `,
})
export class EducationInfoPage implements ViewDidEnter {
  private readonly store = inject(Store);

  private readonly language = this.store.selectSignal(selectLanguage);

  protected readonly texts = injectTexts();
  /** The film speaks German only. */
  protected readonly filmId = computed(() =>
    this.language() === Language.DE ? this.texts().dossier.education.info.videoId : '',
  );
  protected readonly articles = ['whatUpload', 'whatElse', 'howOrganise'] as const;

  ionViewDidEnter(): void {
    this.store.dispatch(DossierActions.educationDossierItemDetailEntered());
  }

  /** At a tap, or once the user has been helped to what it needs. */
  protected readonly upload = (): void => this.store.dispatch(DossierActions.uploadButtonClicked());
}
