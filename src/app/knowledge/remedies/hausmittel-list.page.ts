import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { auditTime } from 'rxjs/operators';
import { SEARCH_WINDOW } from '../shared/lexicon-home.component';
import { trackSearch } from '../shared/track-search';
import { HausmittelResultsComponent } from './hausmittel-results.component';
import { LexikonActions } from './lexikon.actions';

/** All home remedies from A to Z. */
@Component({
  selector: 'vylo-lexikon-hausmittel-list',
  imports: [
    HausmittelResultsComponent,
    IonContent,
    PageToolbarComponent,
    ReactiveFormsModule,
    SearchbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar
      defaultHref="/"
      [title]="texts().services.HOME_REMEDIES.title"
      [ionContent]="content"
      [searchBar]="searchBar"
      [collapseSearchFocus]="hasFocus() || term() !== ''"
    />
    <ion-content #content>
      <div class="flex-layout">
        <div #searchBar>
          <vylo-searchbar
            [formControl]="field"
            [placeholder]="texts().lexikon.hausmittel.searchPlaceholder"
            (vyloFocus)="hasFocus.set(true)"
            (vyloBlur)="hasFocus.set(false)"
          />
        </div>
        <vylo-hausmittel-results [term]="term()" />
      </div>
    </ion-content>
  `,
})
export class HausmittelListPage {
  private readonly store = inject(Store);
  private readonly content = viewChild.required(IonContent);

  protected readonly texts = injectTexts();
  protected readonly field = new FormControl('', { nonNullable: true });
  protected readonly term = toSignal(this.field.valueChanges, { initialValue: '' });
  protected readonly hasFocus = signal(false);

  constructor() {
    this.field.valueChanges
      .pipe(auditTime(SEARCH_WINDOW), takeUntilDestroyed())
      .subscribe((term) => this.follow(term));
  }

  ionViewWillEnter(): void {
    this.store.dispatch(LexikonActions.loadHausmittelList());
  }

  private follow(term: string): void {
    void this.content().scrollToTop(100);
    this.store.dispatch(LexikonActions.searchHausmittelByTerm({ term }));
    if (term.length > 2) trackSearch('home_remedies', 'search_initiate', { search_text: 'condition_term' });
  }
}
