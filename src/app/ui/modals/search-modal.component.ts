import { ChangeDetectionStrategy, Component, type OnInit, input, output, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonContent } from '@ionic/angular/ion-content';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { debounceTime, distinctUntilChanged, filter, map } from 'rxjs/operators';
import { ModalToolbarComponent } from './modal-toolbar.component';

/** Milliseconds. Who still types asks for nothing yet. */
const PAUSE = 300;
const SHORTEST_NAME = 3;

/** What fills a modal in which one thing is to be found and chosen: a name to type, filters, and room for results. */
@Component({
  selector: 'vylo-search-modal',
  imports: [
    ButtonComponent,
    ChipComponent,
    IonContent,
    ModalToolbarComponent,
    ReactiveFormsModule,
    SearchbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-toolbar (closeClick)="closeClick.emit()" />
    <ion-content>
      <div class="flex-layout">
        <h1>{{ title() }}</h1>
        <div class="search">
          <vylo-searchbar [formControl]="text" [placeholder]="placeholder()" />
          <vylo-button
            iconOnly
            size="small"
            type="transparent"
            icon="vylo-essential-filter"
            [buttonText]="texts().dossier.searchAndFilters.filter"
            (buttonClick)="filterClick.emit()"
          />
        </div>
        @if (filters().length > 0) {
          <div class="filters">
            @for (filter of filters(); track filter.key) {
              <vylo-chip
                [label]="filter.value"
                [dismissible]="filter.removable"
                (dismiss)="filterRemoved.emit(filter.key)"
              />
            }
          </div>
        }
        <ng-content />
      </div>
    </ion-content>
  `,
  // Toolbar and content are parts of the modal's column.
  styles: `
    :host {
      display: contents;
    }

    .search {
      display: flex;
      align-items: center;
      gap: var(--vylo-space-xs);
    }

    vylo-searchbar {
      flex: 1;
      min-width: 0;
    }

    .search vylo-button {
      margin: 0;
    }

    .filters {
      margin-bottom: calc(-1 * var(--vylo-space-m));
    }
  `,
})
export class SearchModalComponent<Key extends string> implements OnInit {
  private readonly content = viewChild.required(IonContent);
  protected readonly texts = injectTexts();

  readonly title = input.required<string>();
  readonly placeholder = input.required<string>();
  /** The name that the search begins with. */
  readonly name = input('');
  /** A chip for each. */
  readonly filters = input.required<readonly { key: Key; value: string; removable: boolean }[]>();

  /** What was typed, after a pause, when it is empty or long enough to search for. */
  readonly nameChange = output<string>();
  readonly filterClick = output();
  readonly filterRemoved = output<Key>();
  readonly closeClick = output();

  protected readonly text = new FormControl('', { nonNullable: true });

  constructor() {
    this.text.valueChanges
      .pipe(
        map((name) => name.trim()),
        distinctUntilChanged(),
        debounceTime(PAUSE),
        filter((name) => name === '' || name.length >= SHORTEST_NAME),
        takeUntilDestroyed(),
      )
      .subscribe((name) => this.nameChange.emit(name));
  }

  ngOnInit(): void {
    this.text.setValue(this.name(), { emitEvent: false });
  }

  scrollToTop(): void {
    void this.content().scrollToTop(200);
  }
}
