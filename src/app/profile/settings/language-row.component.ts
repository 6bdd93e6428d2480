/*
 * Shows a row with the language in use and turns a tap on it into an action; the choice among
 * languages is not made here.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';

/** Names the language of the texts, whatever was chosen last, and leads to the others. */
@Component({
  selector: 'vylo-language-row',
  imports: [ListItemComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>{{ texts().common.language.label }}</h2>
    <vylo-list-item
      iconEnd="vylo-essential-chevron-up-down"
      [showChevronIcon]="false"
      [label]="texts().common.language.own"
      (click)="change()"
    />
  `,
  host: { class: 'stack' },
})
export class LanguageRowComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  /**
   * Changes nothing by itself: the row shows another language once texts() returns other texts.
   */
  protected change(): void {
    this.store.dispatch(ProfileActions.changeLanguageClicked());
  }
}
