import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { parseInternalLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import type { AssistantServiceId } from '../public/assistant-service-id';
import { AssistantActions, selectServiceRequestState } from '../public/assistant.store';
import { getAssistantServiceConfig } from './assistant-service-config';
import { assistantServiceTexts, assistantTexts } from './assistant-texts';

/** For everybody, whatever the model. */
const ADDITIONAL_SERVICES = [
  { key: 'MEDICAL_CONDITIONS', icon: 'vylo-feature-medical-conditions-s', link: '/medical-condition' },
  { key: 'MEDICATION', icon: 'vylo-feature-medication-s', link: '/medifinder' },
  { key: 'HOME_REMEDIES', icon: 'vylo-feature-home-remedies-s', link: '/lexikon/hausmittel/home/top' },
] as const satisfies { key: string; icon: IconName; link: string }[];

/** What the app offers for the user's insurance model, the first step first. */
@Component({
  selector: 'vylo-services',
  imports: [
    ButtonComponent,
    IonContent,
    LinkCardComponent,
    ListItemComponent,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    PageToolbarComponent,
    RouterLink,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './assistant-services.page.html',
})
export class AssistantServicesPage {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectServiceRequestState);
  protected readonly title = computed(() => assistantTexts(this.insurance(), this.texts()).services.title);
  protected readonly cards = computed(() => this.request().data.map((service) => this.toCard(service)));
  protected readonly additionalServices = ADDITIONAL_SERVICES;

  ionViewWillEnter(): void {
    this.store.dispatch(AssistantActions.assistantServicePageEntered());
  }

  protected retry(): void {
    this.store.dispatch(AssistantActions.assistantServicesLoadRetried());
  }

  protected open({ assistantAction }: ReturnType<typeof getAssistantServiceConfig>): void {
    this.store.dispatch(assistantAction?.() ?? AssistantActions.assistantServiceClicked());
  }

  private toCard(service: AssistantServiceId) {
    const config = getAssistantServiceConfig(service, this.insurance());
    return {
      service,
      config,
      ...assistantServiceTexts(service, this.insurance(), this.texts()),
      target: config.assistantLink ? parseInternalLink(config.assistantLink) : undefined,
    };
  }
}
