import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  computed,
  input,
  linkedSignal,
} from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { type ControlStatus, controlStatus } from './control-status';

/** "error": what is wrong now. "all": also what was wrong and is right now. "custom": the projected content. */
export type ValidationErrorMode = 'error' | 'all' | 'custom';

interface ErrorLine {
  key: string;
  limit: string | undefined;
  state: 'invalid' | 'valid';
}

/** The errors of any form control, in words. */
@Component({
  selector: 'vylo-validation-error',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './validation-error.component.html',
  styleUrl: './validation-error.component.scss',
  host: { 'aria-live': 'polite' },
})
export class ValidationErrorComponent {
  private readonly texts = injectTexts();

  readonly control = input.required<AbstractControl | null>();
  readonly mode = input<ValidationErrorMode>('error');
  readonly showRequired = input(false, { transform: booleanAttribute });
  readonly errorOverrides = input<Readonly<Record<string, string>>>({});

  private readonly status = controlStatus(this.control);
  /** In the order in which they were first seen. */
  private readonly seen = linkedSignal<ControlStatus, ErrorLine[]>({
    source: this.status,
    computation: ({ errors }, previous) => {
      const current = Object.entries(errors ?? {}).map(([key, detail]) => errorLine(key, detail));
      const known = (previous?.value ?? []).map(
        (line): ErrorLine => current.find(({ key }) => key === line.key) ?? { ...line, state: 'valid' },
      );
      return [...known, ...current.filter(({ key }) => !known.some((line) => line.key === key))];
    },
  });

  protected readonly lines = computed(() => {
    const seen = this.seen().filter(({ key }) => key !== 'required' || this.showRequired());
    if (!this.status().isTouched) return [];
    const shown =
      this.mode() === 'all'
        ? seen
        : seen.filter(({ state }) => state === 'invalid').sort((a, b) => (a.key < b.key ? -1 : 1));
    return shown.map((line) => ({ ...line, text: this.textOf(line) })).filter(({ text }) => text);
  });

  private textOf({ key, limit }: ErrorLine): string {
    const text = this.errorOverrides()[key] || textAt(this.texts(), `common.form.error.${key}`);
    return fillPlaceholders(text ?? '', { validation: limit ?? '' });
  }
}

/** The rules of the framework tell their limit, each under its own name; 0 is a limit too. */
function errorLine(key: string, detail: { min?: number; max?: number; requiredLength?: number }): ErrorLine {
  const limit = detail.min ?? detail.max ?? detail.requiredLength;
  return { key, limit: limit?.toString(), state: 'invalid' };
}
