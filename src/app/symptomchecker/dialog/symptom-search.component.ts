import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { escapeHtml } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { type TrackingBusinessObject, trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { SearchbarComponent } from '@vylo/ui/fields/searchbar.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { EMPTY, of, timer } from 'rxjs';
import { distinctUntilChanged, map, switchMap } from 'rxjs/operators';
import type { ChatAnswer } from '../public/chat-item';
import { PreventDoubleClickDirective } from './prevent-double-click.directive';
import { type FoundAnswer, searchAnswers } from './search-answers';

const QUIET_MS = 400;
const MIN_LENGTH = 3;
const MAX_RESULTS = 10;

/** Finds a symptom by one of its names. */
@Component({
  selector: 'vylo-symptom-search',
  imports: [
    EmergencyLineComponent,
    ListItemComponent,
    PreventDoubleClickDirective,
    ReactiveFormsModule,
    SearchbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-searchbar
      [formControl]="text"
      [placeholder]="texts().symptomchecker.searchPlaceholder"
      [hits]="results()?.length"
    />
    <div>
      @for (result of results(); track result.answer.code) {
        <vylo-list-item
          trackingLabel="symptom"
          vyloPreventDoubleClick
          [label]="result.answer.text"
          [note]="note(result)"
          (throttledClick)="choose(result.answer, $index)"
        />
      } @empty {
        @if (results()) {
          <p>{{ texts().symptomchecker.questions.mainSymptomNotFound }}</p>
        }
      }
      <div aria-live="polite">
        @if (hasMore()) {
          <p>{{ texts().symptomchecker.questions.moreSymptoms }}</p>
        }
        @if (results()) {
          <vylo-emergency-line text="nothingFound" />
        }
      </div>
    </div>
  `,
  styles: `
    vylo-emergency-line {
      margin-top: var(--vylo-space-m);
    }
  `,
  host: { class: 'stack' },
})
export class SymptomSearchComponent {
  protected readonly texts = injectTexts();
  protected readonly text = new FormControl('', { nonNullable: true });

  readonly symptoms = input.required<readonly ChatAnswer[]>();

  readonly chosen = output<ChatAnswer>();

  private readonly found = toSignal(
    this.text.valueChanges.pipe(
      distinctUntilChanged(),
      switchMap((text) => {
        if (text === '') return of(undefined);
        return text.trim().length < MIN_LENGTH ? EMPTY : timer(QUIET_MS).pipe(map(() => this.search(text)));
      }),
    ),
  );

  protected readonly results = computed(() => this.found()?.slice(0, MAX_RESULTS));
  /** Else people whose own symptom comes later in the alphabet take the next best. */
  protected readonly hasMore = computed(() => (this.found()?.length ?? 0) > MAX_RESULTS);

  protected note({ synonymMatch }: FoundAnswer): string {
    return escapeHtml(synonymMatch.join(', '));
  }

  protected choose(answer: ChatAnswer, position: number): void {
    const options = { results_total: this.results()?.length ?? 0, result_position: position };
    const symptom = { entity_id: answer.code, entity_type: 'symptoms' };
    track('symptom', 'search_result_select', options, [symptom]);
    this.chosen.emit(answer);
  }

  private search(text: string): FoundAnswer[] {
    // Never what somebody types about their health.
    track('symptomchecker', 'search_initiate', { search_text: 'symptom_search' });
    const found = searchAnswers(text, this.symptoms(), MAX_RESULTS + 1);
    const total = Math.min(found.length, MAX_RESULTS);
    track('symptomchecker', 'search_result_display', { results_total: total });
    return found;
  }
}

function track(
  label: string,
  component_event: string,
  options: Record<string, string | number>,
  businessObjects: TrackingBusinessObject[] = [],
): void {
  const schema = { trigger: 'select', label, component: 'search', component_event, options } as const;
  trackUiEvent({ element: null, schema, businessObjects });
}
