import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { back, goAsRoot } from '@vylo/core/store/core.actions';
import { phoneLink } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance } from '@vylo/profile/public/profile.selectors';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { telemedicineNumber } from '../public/telemedicine-number';

/** What became of a cancellation. */
@Component({
  selector: 'vylo-delete-appointment',
  imports: [BlockBackDirective, ButtonComponent, PageFrameComponent, PageResultContentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame vyloBlockBack>
      <vylo-page-result-content
        bigTitle
        [icon]="isCancelled ? 'vylo-admin-confirmation' : 'vylo-admin-fail'"
        [title]="result().title"
        [text]="result().lead"
      />
      @if (isCancelled) {
        <vylo-button [buttonText]="texts().common.actions.toOverview" (buttonClick)="openOverview()" />
      } @else {
        <vylo-button [buttonText]="texts().common.actions.back" (buttonClick)="goBack()" />
      }
    </vylo-page-frame>
  `,
})
export class DeleteAppointmentPage {
  private readonly store = inject(Store);
  private readonly query = inject(ActivatedRoute).snapshot.queryParamMap;
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);

  protected readonly texts = injectTexts();
  protected readonly isCancelled = this.query.get('status') !== 'failure';
  protected readonly result = computed(() => {
    const { common, telemedicine } = this.texts();
    const { canceledLead, cancelRefused } = telemedicine.appointments;
    if (this.isCancelled) return { title: common.appointments.delete.title, lead: canceledLead };
    if (this.query.get('reason') !== 'refused') {
      return { title: common.error.noAnswer, lead: common.appointments.lookInDossier };
    }
    const lead = `${cancelRefused} ${phoneLink(telemedicineNumber(this.insurance()))}`;
    return { title: common.appointments.deleteFailed.title, lead };
  });

  protected openOverview(): void {
    this.store.dispatch(goAsRoot({ path: ['/page/dossier'] }));
  }

  protected goBack(): void {
    this.store.dispatch(back());
  }
}
