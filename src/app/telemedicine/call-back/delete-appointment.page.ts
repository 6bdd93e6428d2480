import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { Store } from '@ngrx/store';
import { back, goAsRoot } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { PageResultContentComponent } from '@vylo/profile/widgets/page-result-content.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { BlockBackDirective } from '@vylo/ui/page/block-back.directive';
import { PageToolbarComponent } from '@vylo/ui/page/page-toolbar.component';

/** What became of a cancellation. */
@Component({
  selector: 'vylo-delete-appointment',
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
    <vylo-page-toolbar />
    <ion-content>
      <main class="flex-layout" vyloBlockBack>
        <vylo-page-result-content
          bigTitle
          [icon]="isCancelled ? 'vylo-admin-confirmation' : 'vylo-admin-fail'"
          [title]="result().title"
          [text]="result().lead"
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
export class DeleteAppointmentPage {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isCancelled = inject(ActivatedRoute).snapshot.queryParamMap.get('status') !== 'failure';
  protected readonly result = computed(() => {
    const { common, telemedicine } = this.texts();
    const { canceledLead, cancelFailedLead } = telemedicine.appointments;
    return this.isCancelled
      ? { title: common.appointments.delete.title, lead: canceledLead }
      : { title: common.appointments.deleteFailed.title, lead: cancelFailedLead };
  });

  protected openOverview(): void {
    this.store.dispatch(goAsRoot({ path: ['/page/dossier'] }));
  }

  protected goBack(): void {
    this.store.dispatch(back());
  }
}
