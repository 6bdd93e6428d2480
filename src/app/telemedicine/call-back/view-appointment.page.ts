import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { LoadingContainerErrorComponent } from '@vylo/ui/loading/loading-container-error.component';
import { LoadingContainerLoadingComponent } from '@vylo/ui/loading/loading-container-loading.component';
import { LoadingContainerComponent } from '@vylo/ui/loading/loading-container.component';
import { SkeletonComponent } from '@vylo/ui/loading/skeleton.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';
import { canModifyCallback } from '../public/callback-slot';
import { TelemedicineActions } from '../public/telemedicine.actions';
import { selectAppointment } from '../public/telemedicine.store';
import { CallbackSummaryComponent } from './callback-summary.component';

/** A call-back that is booked: when it comes, and the ways to move or cancel it. */
@Component({
  selector: 'vylo-view-appointment',
  imports: [
    ButtonComponent,
    CallbackSummaryComponent,
    IonContent,
    IonFooter,
    LoadingContainerComponent,
    LoadingContainerErrorComponent,
    LoadingContainerLoadingComponent,
    NoticeComponent,
    PageToolbarComponent,
    ProvidedByComponent,
    SkeletonComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './view-appointment.page.html',
})
export class ViewAppointmentPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly appointmentId = inject(ActivatedRoute).snapshot.paramMap.get('appointmentId') ?? '';

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectAppointment);
  /** Only this page's own: another one may have been opened above it. */
  protected readonly appointment = computed(() => {
    const { data } = this.request();
    return data?.id === this.appointmentId ? data : undefined;
  });
  protected readonly isGone = computed(() => this.request().success && !this.request().data);
  protected readonly canModify = computed(() =>
    canModifyCallback(this.appointment()?.estimatedTimeFrameStart ?? ''),
  );
  /** One that is over needs no explanation. */
  protected readonly isTooLate = computed(
    () => !this.canModify() && new Date(this.appointment()?.estimatedTimeFrameEnd ?? '') > new Date(),
  );

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    const { appointmentId } = this;
    this.store.dispatch(TelemedicineActions.viewAppointmentPageEntered({ appointmentId }));
  }

  protected change(): void {
    this.store.dispatch(go({ path: ['/telemedicine/edit', this.appointmentId] }));
  }

  protected cancel(): void {
    const { appointmentId } = this;
    this.store.dispatch(TelemedicineActions.cancelAppointmentClicked({ appointmentId }));
  }
}
