import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { TextareaComponent } from '@vylo/ui/fields/textarea.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';

/**
 * What the user wants the app for, in own words. They leave this page by the field's analytics event alone:
 * no action, log or request may carry them.
 */
@Component({
  selector: 'vylo-user-comment',
  imports: [ButtonComponent, PageFrameComponent, TextareaComponent, VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let text = texts().vyloPlus.userIntent;
    <vylo-page-frame headless>
      <vylo-plus-header [title]="text.title" [subtitle]="text.subtitle" />
      <p>{{ text.commentDescription }}</p>
      <vylo-textarea
        data-track-allowcontent
        autofocus
        limitCharacters
        [label]="text.comment"
        [rows]="4"
        [textAreaMaxLength]="500"
      />
      <vylo-button [buttonText]="texts().common.actions.continue" (buttonClick)="finish()" />
    </vylo-page-frame>
  `,
})
export class UserCommentComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  constructor() {
    const onClick = () => this.finish();
    inject(VyloPlusService).updateHeader({
      nextButton: { textFn: ({ common }) => common.actions.continue, onClick },
      cancelButton: { textFn: ({ common }) => common.buttons.skip, onClick },
    });
  }

  protected finish(): void {
    this.store.dispatch(InsurerSelectActions.userCommentFinished());
  }
}
