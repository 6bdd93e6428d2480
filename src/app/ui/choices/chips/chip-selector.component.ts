import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input, signal } from '@angular/core';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { ChipComponent } from './chip.component';

export interface ChipOption<Id = unknown> {
  id: Id;
  name: string;
  color: string;
}

/** Picks any number of chips. The form holds their ids in the order in which they were picked. */
@Component({
  selector: 'vylo-chip-selector',
  imports: [ChipComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (chip of chips(); track chip.id) {
      <button
        type="button"
        [disabled]="readOnly()"
        [attr.aria-pressed]="picked().includes(chip.id)"
        (click)="pick(chip.id)"
      >
        <vylo-chip [label]="chip.name" [color]="chip.color" [outline]="!picked().includes(chip.id)" />
      </button>
    }
  `,
  styleUrl: './chip-selector.component.scss',
  hostDirectives: [FieldControl],
})
export class ChipSelectorComponent {
  private readonly field = inject<FieldControl<readonly unknown[]>>(FieldControl);

  readonly chips = input<readonly ChipOption[]>([]);
  readonly readOnly = input(false, { transform: booleanAttribute });

  protected readonly picked = signal<readonly unknown[]>([]);

  constructor() {
    this.field.written.subscribe((ids) => this.picked.set(ids ?? []));
  }

  protected pick(id: unknown): void {
    const others = this.picked().filter((picked) => picked !== id);
    const isNew = others.length === this.picked().length;
    this.picked.set(isNew ? [...others, id] : others);
    this.field.report(this.picked());
    this.field.touch();
  }
}
