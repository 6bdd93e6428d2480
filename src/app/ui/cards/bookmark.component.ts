import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';

/** Marks a favourite. Who shows it flips the favourite and passes the new state back. */
@Component({
  selector: 'vylo-bookmark',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button" [attr.aria-label]="label()" (click)="toggle($event)">
      <vylo-icon
        size="l"
        [name]="selected() ? 'vylo-essential-favorite' : 'vylo-essential-favorite-unselected'"
      />
      @if (showLabel()) {
        {{ label() }}
      }
    </button>
  `,
  styles: `
    button {
      display: inline-flex;
      align-items: center;
      justify-content: center;
      gap: var(--vylo-space-s);
      min-width: var(--vylo-target-size);
      min-height: var(--vylo-target-size);
      color: var(--vylo-color-primary);
      font: var(--vylo-text-body);
    }
  `,
})
export class BookmarkComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly texts = injectTexts();

  readonly selected = input(false, { transform: booleanAttribute });
  readonly showLabel = input(true, { transform: booleanAttribute });

  readonly toggleFavorite = output();

  protected readonly label = computed(() => {
    const { addToFavorites, removeFromFavorites } = this.texts().common.actions;
    return this.selected() ? removeFromFavorites : addToFavorites;
  });

  protected toggle(event: Event): void {
    // What changes in answer must not change what is reported.
    const [label, wasSelected] = [this.label(), this.selected()];
    this.toggleFavorite.emit();
    event.stopPropagation();
    trackUiEvent({
      element: this.element,
      schema: {
        trigger: 'select',
        label,
        component: 'selection_control',
        component_event: 'checkbox_select',
        start_state: wasSelected ? 'active' : 'inactive',
        end_state: wasSelected ? 'inactive' : 'active',
      },
    });
  }
}
