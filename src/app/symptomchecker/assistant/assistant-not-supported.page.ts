import { ChangeDetectionStrategy, Component } from '@angular/core';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

/** For those whose insurer does not offer the assistant. */
@Component({
  selector: 'vylo-not-supported',
  imports: [ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame defaultHref="/">
      <vylo-page-result-content
        icon="vylo-admin-fail"
        bigTitle
        [title]="texts().assistant.notSupported.title"
        [text]="texts().assistant.notSupported.text"
      />
      <vylo-button
        type="secondary"
        [buttonText]="texts().common.actions.close"
        buttonRouterLink="/page/home"
      />
    </vylo-page-frame>
  `,
})
export class AssistantNotSupportedPage {
  protected readonly texts = injectTexts();
}
