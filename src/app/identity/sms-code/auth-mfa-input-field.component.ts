import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  output,
  signal,
} from '@angular/core';
import { RepeatPipe } from '@vylo/core/texts/repeat.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { trackInputExit } from '@vylo/ui/fields/track-input-exit';

const LENGTH = 6;

/** Milliseconds for which a complete code stays to be seen. */
const CLEAR_AFTER = 500;

/** One field for the whole code, which the phone's keyboard can fill; the boxes only show what it holds. */
@Component({
  selector: 'vylo-auth-mfa-input-field',
  imports: [RepeatPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './auth-mfa-input-field.component.html',
  styleUrl: './auth-mfa-input-field.component.scss',
})
export class AuthMfaInputFieldComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private clearing: ReturnType<typeof setTimeout> | undefined;

  /** Six characters. */
  readonly otpCompleted = output<string>();

  protected readonly texts = injectTexts();
  protected readonly length = LENGTH;
  protected readonly typed = signal('');
  protected readonly isFocused = signal(false);

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.clearing));
  }

  protected change(typed: string): void {
    this.typed.set(typed);
    if (typed.length !== LENGTH || this.clearing) return;
    this.otpCompleted.emit(typed);
    this.clearing = setTimeout(() => {
      this.clearing = undefined;
      this.typed.set('');
    }, CLEAR_AFTER);
  }

  /** Phones copy the whole message. Of that the field would take the first six characters for the code. */
  protected paste(event: ClipboardEvent): void {
    const pasted = event.clipboardData?.getData('text') ?? '';
    const [, code] = /(?:^|\D)(\d{6}|\d{3}[\s-]\d{3}(?!\s\d))(?!\d)/.exec(pasted) ?? [];
    if (!code) return;
    event.preventDefault();
    this.change(code.replace(/\D/g, ''));
  }

  protected leave(): void {
    this.isFocused.set(false);
    trackInputExit(this.host, undefined);
  }
}
