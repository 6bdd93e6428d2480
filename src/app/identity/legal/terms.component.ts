import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import type { TermsOfUseContent } from '@vylo/core/content/content.types';
import type { RequestState } from '@vylo/core/request/request-state';
import { RepeatPipe } from '@vylo/core/texts/repeat.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalModalShowMode } from '@vylo/identity/public/legal.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { TermsWithTableOfContentsComponent } from './terms-with-table-of-contents.component';

const { TERMS_AND_CONDITIONS, PRIVACY_POLICY, TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY } = LegalModalShowMode;

/** The terms and conditions, the privacy policy, or both. */
@Component({
  selector: 'vylo-terms',
  imports: [
    ButtonComponent,
    IonSkeletonText,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    RepeatPipe,
    TermsWithTableOfContentsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './terms.component.html',
  styleUrl: './terms.component.scss',
})
export class TermsComponent {
  protected readonly texts = injectTexts();

  readonly terms = input.required<RequestState<TermsOfUseContent | undefined>>();
  readonly showMode = input.required<LegalModalShowMode>();

  readonly reloadTerms = output();

  private readonly loaded = computed(() => (this.terms().success ? this.terms().data : undefined));
  private readonly shows = (...modes: LegalModalShowMode[]) => modes.includes(this.showMode());

  protected readonly termsAndConditions = computed(() =>
    this.shows(TERMS_AND_CONDITIONS, TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY)
      ? this.loaded()?.content
      : undefined,
  );
  protected readonly privacyPolicy = computed(() =>
    this.shows(PRIVACY_POLICY, TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY)
      ? this.loaded()?.privacyPolicyContent
      : undefined,
  );
}
