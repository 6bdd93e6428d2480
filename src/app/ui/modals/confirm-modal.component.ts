import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterNextRender,
  booleanAttribute,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

export const CONFIRM_MODAL_ID = 'modal_confirm';

/** Asks before something is done that cannot be undone. Only its answer `{ confirm: true }` is a yes. */
@Component({
  selector: 'vylo-confirm-modal',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ title() }}</h2>
    <div id="vylo-question">
      @if (what(); as what) {
        <p class="what">{{ what }}</p>
      }
      <p>{{ lead() }}</p>
    </div>
    <vylo-button
      [type]="danger() ? 'danger-yes' : 'primary'"
      [buttonText]="confirm()"
      (buttonClick)="answer({ confirm: true })"
    />
    <vylo-button #cancelButton type="secondary" [buttonText]="cancel()" (buttonClick)="answer()" />
  `,
  styles: `
    :host {
      display: block;
      padding: var(--vylo-space-l);
      overflow-y: auto;
    }

    p {
      margin: var(--vylo-space-s) 0 var(--vylo-space-l);
      color: var(--vylo-color-neutral-80);
    }

    .what {
      margin-bottom: 0;
      color: inherit;
      font: var(--vylo-text-body-strong);
      overflow-wrap: anywhere;
    }

    vylo-button:last-child {
      margin: 0;
    }
  `,
})
export class ConfirmModalComponent {
  private readonly modals = inject(ModalService);
  private readonly cancelButton = viewChild.required<string, ElementRef<HTMLElement>>('cancelButton', {
    read: ElementRef,
  });

  readonly title = input.required<string>();
  readonly what = input<string>();
  readonly lead = input<string>();
  readonly confirm = input.required<string>();
  readonly cancel = input.required<string>();
  /** Something gets lost. */
  readonly danger = input(false, { transform: booleanAttribute });

  constructor() {
    // Only what has the focus is read out; what comes to it later, a second time.
    afterNextRender(() => this.keep()?.setAttribute('aria-describedby', 'vylo-question'));
  }

  /** Who answers without reading changes nothing. */
  ionViewDidEnter(): void {
    this.keep()?.focus();
  }

  private keep(): HTMLButtonElement | null {
    return this.cancelButton().nativeElement.querySelector('button');
  }

  protected answer(data?: { confirm: true }): void {
    void this.modals.dismissSilently(CONFIRM_MODAL_ID, data);
  }
}
