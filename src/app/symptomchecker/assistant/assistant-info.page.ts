import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { assistantName, assistantTexts } from './assistant-texts';

/** What the user's insurance model gives and asks. */
@Component({
  selector: 'vylo-info',
  imports: [ButtonComponent, CardComponent, HyperlinkPipe, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/" [title]="name()">
      <h2>{{ texts().assistant.info.intro }}</h2>
      <vylo-card><div class="rich-text" [innerHTML]="detail() | hyperlink"></div></vylo-card>
      <vylo-button [buttonText]="texts().common.actions.next" buttonRouterLink="/assistant/services" />
    </vylo-page-frame>
  `,
})
export class AssistantInfoPage {
  private readonly insurance = inject(Store).selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly name = computed(() => assistantName(this.insurance(), this.texts()));
  protected readonly detail = computed(() => assistantTexts(this.insurance(), this.texts()).info.detail);
}
