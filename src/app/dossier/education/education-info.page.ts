import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** What the dossier is for. */
@Component({
  selector: 'vylo-education-info',
  imports: [
    AccordionComponent,
    ButtonComponent,
    HyperlinkPipe,
    IonContent,
    IonFooter,
    NoticeComponent,
    PageToolbarComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar defaultHref="/" [title]="texts().dossier.education.title" [ionContent]="content" />
    <ion-content #content>
      <div class="flex-layout">
        <vylo-notice type="info" [infoText]="texts().dossier.education.info.text" />
        @for (article of articles; track article) {
          @let text = texts().dossier.education[article];
          <vylo-accordion [title]="text.title">
            <div class="rich-text" [innerHTML]="text.content | hyperlink"></div>
          </vylo-accordion>
        }
      </div>
    </ion-content>
    <ion-footer>
      <vylo-button
        *vyloService="'Dossier.upload'; checksCompleted: upload"
        type="secondary"
        [buttonText]="texts().dossier.education.actions.uploadDocument"
        (buttonClick)="upload()"
      />
    </ion-footer>
  `,
})
export class EducationInfoPage implements ViewDidEnter {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly articles = ['whatUpload', 'whatElse', 'howOrganise'] as const;

  ionViewDidEnter(): void {
    this.store.dispatch(DossierActions.educationDossierItemDetailEntered());
  }

  /** At a tap, or once the user has been helped to what it needs. */
  protected readonly upload = (): void => this.store.dispatch(DossierActions.uploadButtonClicked());
}
