import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { type Action, Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalActions, LegalModalShowMode } from '@vylo/identity/public/legal.store';
import { ProfileActions } from '../public/profile.actions';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';

const { TERMS_AND_CONDITIONS, PRIVACY_POLICY } = LegalModalShowMode;

/** The ways to the documents, to help and to the app tour. */
@Component({
  selector: 'vylo-auth-legal',
  imports: [ListItemComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/auth" [title]="texts().auth.legal.title">
      <nav>
        @for (row of rows(); track row.label) {
          <vylo-list-item [label]="row.label" (click)="open(row.action)" />
        }
      </nav>
    </vylo-page-frame>
  `,
})
export class AuthLegalPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly rows = computed((): { label: string; action: Action }[] => {
    const { termsOfUse, privacyPolicy, faqs, helpdesk, imprint, appTour } =
      this.texts().auth.profile.moreButtons;
    const { supportFAQ, supportHome } = this.texts().common.service.url;
    return [
      { label: termsOfUse, action: LegalActions.openTermsOfUseModal({ showMode: TERMS_AND_CONDITIONS }) },
      { label: privacyPolicy, action: LegalActions.openTermsOfUseModal({ showMode: PRIVACY_POLICY }) },
      { label: faqs, action: ProfileActions.openSupportPage({ url: supportFAQ }) },
      { label: helpdesk, action: ProfileActions.openSupportPage({ url: supportHome }) },
      { label: imprint, action: ProfileActions.openModalImpressum() },
      { label: appTour, action: go({ path: ['/app-tour'] }) },
    ];
  });

  protected open(action: Action): void {
    this.store.dispatch(action);
  }
}
