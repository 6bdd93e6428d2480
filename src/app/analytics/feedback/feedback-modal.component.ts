import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ModalService } from '@vylo/core/modals/modal.service';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';

/** What the sheet is closed with; nothing when the user just closes it. */
export type FeedbackModalResult = { reason: string; position: number } | { doNotShowAgain: true };

/** Asks why somebody gave up. */
@Component({
  selector: 'vylo-feedback-modal',
  imports: [ButtonComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="title()" (closeClick)="dismiss()" />
    <p>{{ text() }}</p>
    @for (reason of reasons(); track $index) {
      <vylo-button
        type="secondary"
        [buttonText]="reason"
        (buttonClick)="dismiss({ reason, position: $index + 1 })"
      />
    }
    <button type="button" class="text-link" (click)="dismiss({ doNotShowAgain: true })">
      {{ doNotAskAgainText() }}
    </button>
  `,
  styles: `
    .text-link {
      display: block;
      margin-inline: auto;
    }
  `,
  host: { class: 'dialog stack' },
})
export class FeedbackModalComponent {
  private readonly modals = inject(ModalService);

  readonly title = input.required<string>();
  readonly text = input.required<string>();
  readonly reasons = input.required<readonly string[]>();
  readonly doNotAskAgainText = input.required<string>();

  protected dismiss(result?: FeedbackModalResult): void {
    void this.modals.dismiss(undefined, result);
  }
}
