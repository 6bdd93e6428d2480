import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  inject,
  output,
  signal,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { toTrackingLabel, trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { injectTexts } from '@vylo/core/texts/texts';
import { findInsurers } from '@vylo/profile/public/find-insurers';
import { type InsurerOption, insurerOptions } from '@vylo/profile/public/insurer-registry';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

/** Shorter queries are not reported. */
const MEANINGFUL_LENGTH = 3;

/** All insurers, and a field that finds the one by its name. */
@Component({
  selector: 'vylo-searchable-list',
  imports: [FormsModule, ListItemComponent, SearchbarComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-searchbar
      [placeholder]="texts().common.placeholder.searchDotDotDot"
      [hits]="found().length"
      [ngModel]="query()"
      (ngModelChange)="search($event)"
    />
    <div>
      @for (insurer of found(); track insurer.id) {
        <vylo-list-item [label]="insurer.name" (click)="select(insurer, $index)" />
      } @empty {
        <p>
          {{ texts().common.messages.searchNotFound }}<br />{{ texts().vyloPlus.insuranceSelect.whereToFind }}
        </p>
      }
    </div>
  `,
  styles: `
    vylo-searchbar {
      position: sticky;
      z-index: 1;
      top: 0;
      display: block;
      padding: var(--vylo-space-s) 0;
      background: var(--ion-background-color);
    }
  `,
})
export class InsurerListComponent {
  private readonly relay = inject(VyloPlusService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly selectItem = output<InsurerOption>();
  /** The user wants the short choice again. */
  readonly back = output();

  protected readonly texts = injectTexts();
  protected readonly query = signal('');
  protected readonly found = computed(() => findInsurers(this.query(), insurerOptions));

  constructor() {
    const { cancelButton } = this.relay.headerConfig();
    this.relay.updateHeader({
      cancelButton: {
        textFn: ({ common }) => common.actions.back,
        onClick: () => {
          this.relay.updateHeader({ cancelButton });
          this.back.emit();
        },
      },
    });
  }

  protected search(query: string): void {
    this.query.set(query);
    if (query.length < MEANINGFUL_LENGTH) return;
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        label: 'searchable_list',
        component: 'search',
        component_event: 'search_initiate',
        options: { search_text: query },
      },
    });
  }

  protected select(insurer: InsurerOption, index: number): void {
    trackUiEvent({
      element: null,
      schema: {
        trigger: 'select',
        label: toTrackingLabel(insurer.name),
        component: 'search',
        component_event: 'search_result_select',
        options: { results_total: this.found().length, result_position: index + 1 },
      },
    });
    this.selectItem.emit(insurer);
  }
}
