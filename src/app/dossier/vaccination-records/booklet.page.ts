import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VaccinationRecordActions, selectRecord } from './vaccination-record.store';

/** What a vaccination record says, the newest first. */
@Component({
  selector: 'vylo-vaccination-booklet',
  imports: [
    ButtonComponent,
    CardComponent,
    LoadingContainerComponent,
    NoticeComponent,
    PageFrameComponent,
    SwissDatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      largeTitle
      defaultHref="/page/dossier"
      [title]="request().data?.name ?? texts().vaccinationRecords.title"
    >
      <vylo-loading-container skeleton="card" [repeat]="3" [requestState]="request()" (retry)="load()">
        @if (request().data?.subjectName; as name) {
          <p>{{ name }}</p>
        }
        @for (vaccination of vaccinations(); track $index) {
          <vylo-card
            icon="vylo-feature-vaccination"
            [title]="vaccination.diseases.join(', ')"
            [description]="(vaccination.date | swissDate: day) + ' · ' + vaccination.vaccine"
          />
        } @empty {
          @if (request().data?.vaccinations) {
            <vylo-notice type="info" [infoText]="texts().vaccinationRecords.empty" />
          }
        }
        <vylo-button
          type="secondary"
          icon="vylo-essential-document"
          [buttonText]="texts().vaccinationRecords.openFile"
          (buttonClick)="openFile()"
        />
      </vylo-loading-container>
    </vylo-page-frame>
  `,
})
export class BookletPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly documentId = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? '';

  protected readonly texts = injectTexts();
  protected readonly day = DateFormat.DISPLAY;
  protected readonly request = this.store.selectSignal(selectRecord);
  protected readonly vaccinations = computed(() =>
    [...(this.request().data?.vaccinations ?? [])].sort((a, b) => b.date.localeCompare(a.date)),
  );

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(VaccinationRecordActions.bookletEntered({ documentId: this.documentId }));
  }

  protected openFile(): void {
    this.store.dispatch(VaccinationRecordActions.openFileClicked({ documentId: this.documentId }));
  }
}
