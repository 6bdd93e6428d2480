/*
 * Passes a text on, either to the device's clipboard or as a message to a chat webhook, and
 * confirms success with a notification. The two ways differ in how they end: copy gives back a
 * promise and logs its failures, while the chat message is sent without anything for the caller to
 * wait for.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { ClipboardService } from '@vylo/core/device/clipboard.service';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { environment } from '@vylo/core/settings/environment';

/** Where a value goes that a developer wants to have elsewhere. */
@Injectable({ providedIn: 'root' })
export class DebugClipboardService {
  private readonly clipboard = inject(ClipboardService);
  private readonly http = inject(HttpClient);
  private readonly notify = inject(NotifyService);

  async copy(text: string): Promise<void> {
    try {
      // Awaited, so the notification appears only after the copying has succeeded.
      await this.clipboard.copy(text);
      await this.notify.notifySuccess(`DEBUG: Copied '${text}' to clipboard`);
    } catch (error) {
      logger.error('failed to copy to clipboard', error);
    }
  }

  /** To the team's chat. */
  copyToSlackClipboard(title: string, content: string): void {
    const message = {
      text: title,
      blocks: [
        { type: 'section', text: { type: 'mrkdwn', text: `*${title}*` } },
        {
          type: 'section',
          block_id: 'section-content',
          text: { type: 'mrkdwn', text: `\`\`\`${content}\`\`\`` },
        },
      ],
    };
    // The body is still JSON, whatever the header says. The answer is read as plain text, as
    // Angular would otherwise try to parse it as JSON. The request only goes out because of the
    // subscribe.
    this.http
      .post(environment.slackClipboardHook, JSON.stringify(message), {
        // The chat would refuse the question that a browser asks before it sends JSON.
        headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
        responseType: 'text',
      })
      .subscribe(() => void this.notify.notifySuccess('DEBUG: Copied to slack clipboard'));
  }
}
