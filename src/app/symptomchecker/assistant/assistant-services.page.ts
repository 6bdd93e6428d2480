import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { Store } from '@ngrx/store';
import { parseInternalLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { selectOfferedServices } from '@vylo/services/public/service-selectors';
import { LinkCardComponent } from '@vylo/ui/cards/link-card.component';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import type { AssistantServiceId } from '../public/assistant-service-id';
import { AssistantActions, selectServiceRequestState } from '../public/assistant.store';
import { getAssistantServiceConfig } from './assistant-service-config';
import { assistantServiceTexts, assistantTexts } from './assistant-texts';

/** For everybody, whatever the model; by layout key. */
const ADDITIONAL_SERVICES = ['MEDICAL_CONDITIONS', 'MEDICATION', 'HOME_REMEDIES'];

/** What the app offers for the user's insurance model, the first step first. */
@Component({
  selector: 'vylo-services',
  imports: [LinkCardComponent, ListItemComponent, LoadingContainerComponent, PageFrameComponent, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './assistant-services.page.html',
})
export class AssistantServicesPage {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly services = inject(ServiceRepoService);
  private readonly offered = this.store.selectSignal(selectOfferedServices);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectServiceRequestState);
  protected readonly title = computed(() => assistantTexts(this.insurance(), this.texts()).services.title);
  protected readonly cards = computed(() =>
    this.request()
      .data.map((service) => this.toCard(service))
      .filter(({ config: { service } }) => !service || this.services.isActiveSync(service)),
  );
  protected readonly additionalServices = computed(() =>
    ADDITIONAL_SERVICES.flatMap((key) => this.offered().get(key) ?? []),
  );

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
