import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { LexikonEntriesComponent } from '../shared/lexikon-entries.component';
import { type Complaint, complaintLabel } from './complaint-label';
import { LexikonActions } from './lexikon.actions';
import { selectHausmittelByIds } from './lexikon.store';

/** The home remedies for one complaint, which the page before hands over. */
@Component({
  selector: 'vylo-lexikon-hausmittel-selection',
  imports: [LexikonEntriesComponent, LoadingPaneComponent, PageFrameComponent, PlaceholderPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      @if (complaint; as complaint) {
        <vylo-loading-pane skeleton="navigation" [requestState]="remedies()" (retry)="load()">
          <vylo-lexikon-entries
            entryLink="/lexikon/hausmittel"
            [title]="
              texts().common.service.titleBeschwerde.hausmittel
                | placeholder: { beschwerde: label(texts(), complaint) }
            "
            [entries]="remedies().data ?? []"
          />
        </vylo-loading-pane>
      }
    </vylo-page-frame>
  `,
})
export class HausmittelSelectionPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly label = complaintLabel;
  protected readonly complaint = complaintOf(inject(Location).getState());
  protected readonly remedies = this.store.selectSignal(
    selectHausmittelByIds(this.complaint?.hausmittel ?? []),
  );

  ionViewWillEnter(): void {
    if (this.complaint) this.load();
    else {
      const extras = { replaceUrl: true };
      this.store.dispatch(go({ path: ['/lexikon/hausmittel/home/top'], extras }));
    }
  }

  protected load(): void {
    this.store.dispatch(LexikonActions.loadHausmittelList());
  }
}

/** Nothing when somebody came here by the address. */
function complaintOf(state: unknown): Complaint | undefined {
  const complaint = state as Partial<Complaint> | null;
  return complaint?.hausmittel ? (complaint as Complaint) : undefined;
}
