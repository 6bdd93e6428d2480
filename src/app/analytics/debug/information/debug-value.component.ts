/*
 * Shows one titled value in a card and, where it has a label for sharing, a button that opens a
 * sheet of places to send it to. The button is drawn only when both label and content are there,
 * so onCopy gets real strings and needs no checks of its own. The sending itself is left to
 * DebugClipboardService.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { environment } from '@vylo/core/settings/environment';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { DebugClipboardService } from './debug-clipboard.service';

/** Something that the app knows, to look at and to pass on. */
@Component({
  selector: 'vylo-debug-value',
  imports: [ButtonComponent, CardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card [title]="title()">
      <div class="row">
        <p>{{ content() ?? 'N/A' }}</p>
        @if (shareAs(); as label) {
          @if (content(); as value) {
            <vylo-button
              type="transparent"
              icon="vylo-essential-copy"
              iconOnly
              [buttonText]="'Share ' + label"
              (buttonClick)="onCopy(label, value)"
            />
          }
        }
      </div>
      <ng-content />
    </vylo-card>
  `,
  styles: `
    .row {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }

    p {
      min-width: 0;
      overflow-wrap: anywhere;
      white-space: pre-line;
    }
  `,
})
export class DebugValueComponent {
  private readonly sheets = inject(ActionSheetService);
  private readonly clipboard = inject(DebugClipboardService);

  readonly title = input.required<string>();
  /**
   * Null and undefined read N/A. An empty text is shown as it is, but gets no share button, since
   * the template's condition takes it as false.
   */
  readonly content = input<string | null>();
  /** What it is called elsewhere. Without it there is nothing to pass on. */
  readonly shareAs = input<string>();

  protected onCopy(label: string, value: string): void {
    const toTeam = {
      text: 'Send to slack',
      // The label serves as the title of the message, the value as its body.
      handler: () => this.clipboard.copyToSlackClipboard(label, value),
    };
    // The work happens in the buttons' handlers, so the result of the sheet is ignored. The chat
    // entry is offered only when a hook is configured; otherwise the spread of an empty array
    // leaves just copy and cancel.
    this.sheets
      .openForResult({
        id: 'action_sheet_debug_share',
        header: `Share ${label}`,
        buttons: [
          { text: 'Copy to clipboard', handler: () => void this.clipboard.copy(value) },
          ...(environment.slackClipboardHook ? [toTeam] : []),
          { text: 'Cancel', role: 'cancel' },
        ],
      })
      .subscribe();
  }
}
