import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  untracked,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { selectGateKeeperRequestState } from '../public/doctor-item.selectors';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { DoctorSearchForm } from '../public/doctor-search';
import { GateKeeperType, getGatekeeperInfo } from '../public/gatekeeper-info';
import type { HealthProvider } from '../public/health-provider';
import { isDoctorFiltered } from '../public/is-doctor-filtered';
import { DoctorListItemCardComponent } from './doctor-list-item-card.component';
import { ExplainedTitleComponent } from '@vylo/ui/notices/explained-title.component';

/** Whom the user's insurance model wants to be asked first. Nothing for who may see any doctor. */
@Component({
  selector: 'vylo-gatekeeper-info',
  imports: [
    AccordionComponent,
    ButtonComponent,
    CardComponent,
    DoctorListItemCardComponent,
    HyperlinkPipe,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    ExplainedTitleComponent,
    NoticeComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './gatekeeper-info.component.html',
  host: { class: 'stack' },
})
export class GatekeeperInfoComponent {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectGateKeeperRequestState);

  /** The practice can be chosen only if it fits. */
  readonly filter = input<Partial<DoctorSearchForm>>();
  readonly showDoctorItemIcons = input(true);

  readonly cardClicked = output<HealthProvider>();

  protected readonly info = computed(() => getGatekeeperInfo(this.insurance(), this.texts()));
  private readonly practiceId = computed(() =>
    this.info()?.type === GateKeeperType.LOADED ? this.insurance()?.gkProviderId : undefined,
  );
  protected readonly isFiltered = computed(() => {
    const practice = this.request().data;
    return practice !== undefined && isDoctorFiltered(practice, this.filter());
  });

  constructor() {
    effect(() => {
      this.practiceId();
      untracked(() => this.load());
    });
  }

  protected load(): void {
    const doctorId = this.practiceId();
    if (doctorId) this.store.dispatch(DoctorPageActions.gatekeeperPageEntered({ doctorId }));
  }

  protected openInsurance(): void {
    this.store.dispatch(go({ path: ['/auth/profile/data/insurance'] }));
  }
}
