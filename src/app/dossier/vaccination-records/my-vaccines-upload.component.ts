import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import { VaccinationRecordActions, selectInstructions } from './vaccination-record.store';

/** Says how to get the file out of the service that keeps it, before the file is asked for. */
@Component({
  selector: 'vylo-my-vaccines-upload',
  imports: [
    ButtonComponent,
    ContentfulRtToHtmlPipe,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    ModalToolbarComponent,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-toolbar (closeClick)="close()" />
    <vylo-page-frame headless>
      <h1>{{ texts().vaccinationRecords.title }}</h1>
      <vylo-loading-container [requestState]="request()">
        <vylo-loading-container-error (retry)="load()" />
        @if (request().data; as instructions) {
          <div class="rich-text" [innerHTML]="instructions.content | contentfulRtToHtml: instructions"></div>
        }
      </vylo-loading-container>
      <vylo-button
        [buttonText]="texts().vaccinationRecords.chooseFile"
        (buttonClick)="close({ upload: true })"
      />
    </vylo-page-frame>
  `,
})
export class MyVaccinesUploadComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectInstructions);

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(VaccinationRecordActions.uploadPageEntered());
  }

  protected close(answer?: { upload: true }): void {
    void this.modals.dismissSilently('modal_my_vaccines_upload_page', answer);
  }
}
