import {
  ChangeDetectionStrategy,
  Component,
  booleanAttribute,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { ItemCardSmallComponent } from '@vylo/booking/widgets/item-card-small.component';
import type { RequestState } from '@vylo/core/request/request-state';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { LegalAgreementComponent } from '@vylo/identity/widgets/legal-agreement.component';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** A whole page: what the user agrees to before anything goes to a practice, and the consent. */
@Component({
  selector: 'vylo-practice-consent',
  imports: [
    ButtonComponent,
    CardComponent,
    IonContent,
    IonFooter,
    ItemCardSmallComponent,
    LegalAgreementComponent,
    LoadingContainerComponent,
    PageToolbarComponent,
    ProvidedByComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './practice-consent.component.html',
  // Header, content and footer are parts of the page's column.
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PracticeConsentComponent {
  protected readonly texts = injectTexts();
  protected readonly isGuest = inject(Store).selectSignal(selectIsPreviewUser);
  protected readonly hasAgreed = signal(false);

  readonly title = input.required<string>();
  readonly icon = input.required<IconName>();
  /** Whom it is about; nobody before that is known. */
  readonly name = input.required<string | undefined>();
  readonly request = input<Pick<RequestState<unknown>, 'loading' | 'error'>>();
  /** Markup: what it means. */
  readonly info = input.required<string>();
  readonly providedBy = input.required<string>();
  readonly service = input.required<ServiceName>();
  readonly buttonText = input.required<string>();
  readonly isBusy = input(false);
  readonly ownBack = input(false, { transform: booleanAttribute });

  readonly agreed = output();
  readonly back = output();
  readonly retry = output();

  /** Who has just created an account on the way has not agreed yet. */
  protected readonly goOn = (): void => {
    if (this.hasAgreed()) this.agreed.emit();
  };
}
