import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { selectLanguage } from '../public/profile.selectors';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';

/** Names the language of the app and leads to the others. */
@Component({
  selector: 'vylo-language-row',
  imports: [ListItemComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (language(); as language) {
      <h2>{{ texts().common.language.label }}</h2>
      <vylo-list-item
        iconEnd="vylo-essential-chevron-up-down"
        [showChevronIcon]="false"
        [label]="texts().common.language[language]"
        (click)="change()"
      />
    }
  `,
  host: { class: 'stack' },
})
export class LanguageRowComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly language = this.store.selectSignal(selectLanguage);

  protected change(): void {
    this.store.dispatch(ProfileActions.changeLanguageClicked());
  }
}
