import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  input,
  linkedSignal,
  output,
} from '@angular/core';

/** A slider, or a bar that only shows a value. */
@Component({
  selector: 'vylo-range',
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './range.component.html',
  styleUrl: './range.component.scss',
  host: { '[style.--part]': 'part()' },
})
export class RangeComponent {
  readonly rangeValue = input(0);
  readonly rangeMin = input(0);
  readonly rangeMax = input(100);
  readonly step = input(0);
  /** Texts under the bar, from its left end to its right. */
  readonly markers = input<readonly string[]>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly displayOnly = input(false, { transform: booleanAttribute });
  readonly label = input<string>();
  readonly formatPin = input<(value: number) => string>(String);

  readonly vyloChange = output<number>();

  protected readonly value = linkedSignal(() => this.rangeValue());
  protected readonly part = computed(
    () => (this.value() - this.rangeMin()) / (this.rangeMax() - this.rangeMin()),
  );
  protected readonly name = computed(() => this.label() ?? this.markers()?.join(' – '));
  protected readonly ticks = computed(() =>
    Array.from({ length: this.step() && (this.rangeMax() - this.rangeMin()) / this.step() + 1 }),
  );
}
