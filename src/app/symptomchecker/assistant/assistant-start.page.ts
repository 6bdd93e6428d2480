import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CheckboxComponent } from '@vylo/ui/choices/checkbox.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { AssistantActions } from '../public/assistant.store';
import { assistantIcon, assistantName, assistantTexts } from './assistant-texts';
import { selectHasInsuranceProduct } from './assistant.guards';

/** Introduces the user's insurance model or, while that is not known, the assistant itself. */
@Component({
  selector: 'vylo-start',
  imports: [
    ButtonComponent,
    CheckboxComponent,
    FeatureStartBodyComponent,
    IonContent,
    IonFooter,
    PageToolbarComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './assistant-start.page.html',
})
export class AssistantStartPage {
  private readonly store = inject(Store);
  private readonly isPreviewUser = this.store.selectSignal(selectIsPreviewUser);

  protected readonly texts = injectTexts();
  protected readonly insurance = this.store.selectSignal(selectBasicInsurance);
  protected readonly hasProduct = this.store.selectSignal(selectHasInsuranceProduct);
  protected readonly icon = computed(() => assistantIcon(this.insurance()));
  protected readonly name = computed(() => assistantName(this.insurance(), this.texts()));
  protected readonly description = computed(() => assistantTexts(this.insurance(), this.texts()).start.text);
  protected readonly nextText = computed(() => {
    const { createAccount, next } = this.texts().common.actions;
    return this.isPreviewUser() ? createAccount : next;
  });

  protected readonly showServices = () => this.store.dispatch(go({ path: ['/assistant/services'] }));
  /** Once the insurance details are there, this page speaks of the user's model. */
  protected readonly showModel = () => this.store.dispatch(go({ path: ['/assistant/start'] }));

  protected rememberToSkip(value: boolean): void {
    this.store.dispatch(AssistantActions.doNotShowStartPageAgainClicked({ value }));
  }
}
