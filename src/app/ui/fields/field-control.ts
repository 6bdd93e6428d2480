import {
  type AfterContentChecked,
  Directive,
  PendingTasks,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { type AbstractControl, type ControlValueAccessor, NgControl } from '@angular/forms';
import { PLATFORM } from '@vylo/core/device/platform';
import { UNCONTROLLED, controlStatus } from './control-status';

const TAP_IN_MS = 150;
let count = 0;

/**
 * Joins a control of the kit with the form control on its element. Without one it works as a plain control.
 * Components take it as host directive, listen to `written`, and tell it what the user did.
 */
@Directive()
export class FieldControl<T> implements ControlValueAccessor, AfterContentChecked {
  private readonly formControl = inject(NgControl, { self: true, optional: true });
  private readonly pendingTasks = inject(PendingTasks);
  private readonly isInBrowser = inject(PLATFORM) === 'web';
  private readonly isDisabledByForm = signal(false);
  private readonly hasFirstBlur = signal(false);
  private tellValue: (value: T) => void = () => undefined;
  private tellTouched: () => void = () => undefined;

  readonly disabled = input(false, { transform: booleanAttribute });
  /**
   * Which of the user's own data is asked for, such as "given-name", for the phone to fill in. A browser would offer it
   * to the next user, in any field that happens to have the same id.
   */
  readonly autocomplete = input('off', {
    transform: (name: string) => (this.isInBrowser ? 'off' : name),
  });
  /** A value that the form set, null for none. */
  readonly written = output<T | null>();

  /** For a control with a reason of its own to take nothing now. */
  readonly isLocked = signal(false);

  readonly id = `vylo-field-${++count}`;
  readonly control = signal<AbstractControl | null>(null);
  readonly status = this.formControl ? controlStatus(this.control) : signal(UNCONTROLLED);
  readonly isDisabled = computed(() => this.disabled() || this.isDisabledByForm() || this.isLocked());
  /** The user changed it and it isn't right. */
  readonly isWrong = computed(() => {
    const { errors, isDirty, isTouched } = this.status();
    return errors !== null && isDirty && isTouched;
  });
  /** The same, but nobody is told off while typing for the first time. */
  readonly isWrongAfterBlur = computed(() => this.isWrong() && this.hasFirstBlur());

  constructor() {
    if (this.formControl) this.formControl.valueAccessor = this;
  }

  /** The form binds its control only after this directive exists, and may bind another one later. */
  ngAfterContentChecked(): void {
    const control = this.formControl?.control ?? null;
    // The form opened with something wrong in it: the user has to see what.
    if (control !== this.control() && control?.dirty && control.touched) this.hasFirstBlur.set(true);
    this.control.set(control);
  }

  report(value: T): void {
    this.tellValue(value);
  }

  touch(): void {
    this.tellTouched();
  }

  /** Errors move what lies below them: the tap that ended the visit has to land first. */
  leave(): void {
    this.touch();
    if (this.hasFirstBlur() || !this.control()?.dirty) return;
    const done = this.pendingTasks.add();
    setTimeout(() => {
      this.hasFirstBlur.set(true);
      done();
    }, TAP_IN_MS);
  }

  writeValue(value: T | null | undefined): void {
    this.written.emit(value ?? null);
  }

  registerOnChange(tell: (value: T) => void): void {
    this.tellValue = tell;
  }

  registerOnTouched(tell: () => void): void {
    this.tellTouched = tell;
  }

  setDisabledState(isDisabled: boolean): void {
    this.isDisabledByForm.set(isDisabled);
  }
}
