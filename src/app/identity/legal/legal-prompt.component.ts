import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { DateFormat } from '@vylo/core/dates/date-format';
import { SwissDatePipe } from '@vylo/core/dates/swiss-date.pipe';
import { PlaceholderPipe } from '@vylo/core/texts/placeholder.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalActions, LegalModalShowMode } from '@vylo/identity/public/legal.store';
import { getClusterName } from '@vylo/profile/public/insurer-lookup';
import {
  selectAskForDataSharing,
  selectInsuranceId,
  selectProfile,
} from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';
import { LegalAgreementComponent } from '../widgets/legal-agreement.component';
import { injectShownTerms } from './shown-terms';
import { TermsComponent } from './terms.component';

/** Asks to accept new terms, after a login as a page, after an unlock as a modal. */
@Component({
  selector: 'vylo-legal-prompt',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    EmergencyLineComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonTitle,
    IonToolbar,
    LegalAgreementComponent,
    PlaceholderPipe,
    SwissDatePipe,
    TermsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './legal-prompt.component.html',
  styles: `
    vylo-terms {
      margin-top: var(--vylo-space-xl);
    }

    ion-footer vylo-checkbox {
      margin-bottom: var(--vylo-space-m);
    }
  `,
})
export class LegalPromptComponent {
  private readonly store = inject(Store);
  private readonly insurerId = this.store.selectSignal(selectInsuranceId);
  private readonly profile = this.store.selectSignal(selectProfile);

  protected readonly texts = injectTexts();
  protected readonly terms = injectShownTerms();
  protected readonly asksForDataSharing = this.store.selectSignal(selectAskForDataSharing);
  protected readonly insurer = computed(() => ({ insurer: getClusterName(this.insurerId()) }));
  protected readonly both = LegalModalShowMode.TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY;
  protected readonly day = DateFormat.DISPLAY;
  /** For a new account nothing is new. */
  protected readonly isFirstTime = computed(() => !this.profile()?.termsAcceptVersion);

  protected readonly hasAcceptedTerms = signal(false);
  protected readonly sharesData = signal(false);

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(LegalActions.loadTermsOfUseWithContent());
  }

  protected accept(termsDate: string): void {
    const dataSharingConsent = this.asksForDataSharing() ? this.sharesData() : null;
    this.store.dispatch(LegalActions.termsOfUsePageAccepted({ termsDate, dataSharingConsent }));
  }
}
