import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { ExplainedTitleComponent } from '@vylo/ui/notices/explained-title.component';
import { selectMyDoctorsRequestState } from '../public/doctor-item.selectors';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { DoctorSearchForm } from '../public/doctor-search';
import { getGatekeeperInfo, GateKeeperType } from '../public/gatekeeper-info';
import type { HealthProvider } from '../public/health-provider';
import { isDoctorFiltered } from '../public/is-doctor-filtered';
import { DoctorListItemCardComponent } from './doctor-list-item-card.component';

/** Whom the user has bookmarked or is connected with. Who does not fit the filter comes last and cannot be chosen. */
@Component({
  selector: 'vylo-my-doctors-list',
  imports: [DoctorListItemCardComponent, ExplainedTitleComponent, LoadingContainerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (heading(); as heading) {
      <vylo-explained-title [title]="heading" [infoText]="texts().doctor.search.myDoctors.info" />
    }
    <vylo-loading-container skeleton="card" [repeat]="2" [requestState]="request()" (retry)="retry()">
      @for (row of rows(); track row.doctor.id) {
        <vylo-doctor-list-item-card
          showAddress
          [doctor]="row.doctor"
          [disabled]="row.isFiltered"
          [showDoctorItemIcons]="showDoctorItemIcons()"
          (cardClicked)="cardClicked.emit($event)"
        />
      } @empty {
        <p>{{ texts().doctor.search.myDoctors.noMyDoctorsDescription }}</p>
      }
    </vylo-loading-container>
  `,
  host: { class: 'stack' },
})
export class MyDoctorsListComponent {
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectMyDoctorsRequestState);

  readonly title = input<string>();
  readonly filter = input<Partial<DoctorSearchForm>>();
  readonly showDoctorItemIcons = input(true);

  readonly cardClicked = output<HealthProvider>();

  /** Below the family practice they are the others. */
  protected readonly heading = computed(() => {
    const info = getGatekeeperInfo(this.insurance(), this.texts());
    return info?.type === GateKeeperType.LOADED
      ? this.texts().doctor.search.myDoctors.gatekeeperTitle
      : this.title();
  });
  protected readonly rows = computed(() => {
    const rows = this.request().data.map((doctor) => ({
      doctor,
      isFiltered: isDoctorFiltered(doctor, this.filter()),
    }));
    return rows.sort((one, other) => Number(one.isFiltered) - Number(other.isFiltered));
  });

  protected retry(): void {
    this.store.dispatch(DoctorPageActions.retryLoadingMyDoctorsClicked());
  }
}
