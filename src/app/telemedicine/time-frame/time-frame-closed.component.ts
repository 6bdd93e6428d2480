import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';

/** In place of the form, where the insurer wants to hear nothing any more. Old links and reminders lead here. */
@Component({
  selector: 'vylo-time-frame-closed',
  imports: [ButtonComponent, NoticeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-notice type="info" [infoText]="texts().tessanTimeFrame.common.closed" />
    <vylo-button
      type="secondary"
      routerDirection="back"
      [buttonRouterLink]="resultUrl()"
      [buttonText]="texts().tessanTimeFrame.common.toResult"
    />
  `,
  host: { class: 'stack' },
})
export class TimeFrameClosedComponent {
  readonly resultUrl = input.required<string>();

  protected readonly texts = injectTexts();
}
