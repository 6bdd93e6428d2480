import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { LANGUAGES, type Language } from '@vylo/core/texts/language';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '../public/profile.actions';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';

@Component({
  selector: 'vylo-change-language-modal',
  imports: [ListItemComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().common.language.label" (closeClick)="close()" />
    <div>
      @for (language of languages; track language) {
        <vylo-list-item
          [lang]="language"
          [label]="texts().common.language[language]"
          [showChevronIcon]="false"
          [isCurrent]="language === texts().common.languageCode"
          (click)="choose(language)"
        />
      }
    </div>
  `,
  styles: `
    vylo-list-item {
      /* In line with the title. */
      margin-inline: calc(-1 * var(--vylo-card-padding));
      border: 0;
      box-shadow: none;
    }
  `,
  host: { class: 'dialog stack' },
})
export class ChangeLanguageModalComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly languages = LANGUAGES;

  protected choose(lang: Language): void {
    this.store.dispatch(ProfileActions.languageUpdated({ lang }));
    this.close();
  }

  protected close(): void {
    this.modals.dismiss('change_language').catch((error: unknown) => logger.error('close failed', error));
  }
}
