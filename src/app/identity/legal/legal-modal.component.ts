import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalActions, LegalModalShowMode } from '@vylo/identity/public/legal.store';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CollapseTitleDirective } from '@vylo/ui/directives/collapse-title.directive';
import { injectShownTerms } from './shown-terms';
import { TermsComponent } from './terms.component';

/** What a consent links to. */
@Component({
  selector: 'vylo-legal-info-modal',
  imports: [
    ButtonComponent,
    CollapseTitleDirective,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    TermsComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title vyloCollapseTitle [title]="title()" [ionContent]="content">{{ title() }}</ion-title>
        <ion-buttons slot="end">
          <vylo-button
            iconOnly
            type="transparent"
            icon="vylo-essential-close"
            [buttonText]="texts().common.actions.close"
            (buttonClick)="close()"
          />
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content #content>
      <div class="flex-layout">
        <vylo-terms [terms]="terms()" [showMode]="showMode()" (reloadTerms)="load()" />
      </div>
    </ion-content>
  `,
})
export class LegalModalComponent {
  private readonly modals = inject(ModalService);
  private readonly store = inject(Store);

  readonly showMode = input.required<LegalModalShowMode>();

  protected readonly texts = injectTexts();
  protected readonly terms = injectShownTerms();
  protected readonly title = computed(() => {
    const { termsOfUse, privacyPolicy } = this.texts().common.modal.termsOfUse.title;
    const titles: Record<LegalModalShowMode, string> = {
      [LegalModalShowMode.TERMS_AND_CONDITIONS]: termsOfUse,
      [LegalModalShowMode.TERMS_AND_CONDITIONS_AND_PRIVACY_POLICY]: termsOfUse,
      [LegalModalShowMode.PRIVACY_POLICY]: privacyPolicy,
      [LegalModalShowMode.GOSCHEDULE_BOOKING_TERMS]: '',
    };
    return titles[this.showMode()];
  });

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(LegalActions.loadTermsOfUseWithContent());
  }

  protected close(): void {
    this.modals
      .dismiss('modal_legal_info')
      .catch((error: unknown) => logger.error('LegalModalComponent::dismissModal failed', error));
  }
}
