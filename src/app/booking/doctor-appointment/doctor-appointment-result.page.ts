import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { back, backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** What became of a cancellation. */
@Component({
  selector: 'vylo-doctor-appointment-result',
  imports: [
    BlockBackDirective,
    ButtonComponent,
    IonContent,
    IonFooter,
    PageResultContentComponent,
    PageToolbarComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-toolbar [defaultHref]="isCancelled ? undefined : '/'" />
    <ion-content>
      <main class="flex-layout" [vyloBlockBack]="isCancelled">
        <vylo-page-result-content
          bigTitle
          [icon]="isCancelled ? 'vylo-admin-confirmation' : 'vylo-admin-fail'"
          [title]="result().title"
          [text]="result().text"
        />
      </main>
    </ion-content>
    <ion-footer>
      @if (isCancelled) {
        <vylo-button [buttonText]="texts().common.actions.toOverview" (buttonClick)="openOverview()" />
      } @else {
        <vylo-button [buttonText]="texts().common.actions.back" (buttonClick)="goBack()" />
      }
    </ion-footer>
  `,
})
export class DoctorAppointmentResultPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isCancelled =
    (inject(ActivatedRoute).snapshot.queryParamMap.get('result') ?? 'success') === 'success';

  protected readonly result = computed(() => {
    const { common, doctor } = this.texts();
    const { succeeded, failed } = doctor.appointment.modal.delete;
    return this.isCancelled
      ? { title: common.appointments.delete.title, text: succeeded.CANCEL }
      : { title: common.appointments.deleteFailed.title, text: failed.CANCEL };
  });

  protected openOverview(): void {
    this.store.dispatch(backAnimated({ path: ['/page/dossier'] }));
  }

  protected goBack(): void {
    this.store.dispatch(back());
  }
}
