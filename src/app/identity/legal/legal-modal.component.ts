import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { LegalActions, LegalModalShowMode } from '@vylo/identity/public/legal.store';
import { CollapseTitleDirective } from '@vylo/ui/directives/collapse-title.directive';
import { ModalToolbarComponent } from '@vylo/ui/modals/modal-toolbar.component';
import { injectShownTerms } from './shown-terms';
import { TermsComponent } from './terms.component';

/** What a consent links to. */
@Component({
  selector: 'vylo-legal-info-modal',
  imports: [CollapseTitleDirective, IonContent, IonTitle, ModalToolbarComponent, TermsComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-toolbar (closeClick)="close()">
      <ion-title vyloCollapseTitle [title]="title()" [ionContent]="content">{{ title() }}</ion-title>
    </vylo-modal-toolbar>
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
