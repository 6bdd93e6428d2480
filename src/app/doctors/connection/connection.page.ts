import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PracticeConsentComponent } from '../consent/practice-consent.component';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import { selectSelected } from '../public/doctor-item.store';
import { DoctorPageActions } from '../public/doctor-page.actions';
import { ConnectionQuestion } from './connection-questions';
import { injectPageProvider } from './page-provider';

/** What sharing documents with a doctor or practice means. */
@Component({
  selector: 'vylo-doctor-connection-page',
  imports: [PracticeConsentComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let doctor = texts().doctor;
    <vylo-practice-consent
      icon="vylo-feature-document-sharing-s"
      service="DoctorDocumentSharingOndavia"
      [title]="doctor.search.fields.connectable"
      [name]="name()"
      [request]="request()"
      [info]="reasons()"
      [providedBy]="texts().common.messages.serviceProvidedBy + ' Vuv Azor'"
      [buttonText]="doctor.connect.createConnection"
      (agreed)="start()"
      (retry)="retry()"
    />
  `,
})
export class ConnectionPage implements ViewWillEnter {
  private readonly store = inject(Store);
  private readonly selected = this.store.selectSignal(selectSelected);
  private readonly page = injectPageProvider();

  protected readonly texts = injectTexts();
  protected readonly name = computed(() => {
    const provider = this.page.provider();
    return provider?.practitioner?.name ?? provider?.organization.name;
  });
  /** Who is known already stays on the screen. */
  protected readonly request = computed(() => (this.page.provider() ? undefined : this.selected()));
  protected readonly reasons = computed(() =>
    fillPlaceholders(this.texts().doctor.connect.reasonsToConnect, {
      name: escapeHtml(this.page.partnerName()),
    }),
  );

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorConnectActions.doctorConnectionPageEntered({ doctorId: this.page.id }));
  }

  protected start(): void {
    const question = ConnectionQuestion.ALREADY_BEEN_THERE;
    this.store.dispatch(go({ path: ['/doctor/list', this.page.id, 'connection', 'questions', question] }));
  }

  protected retry(): void {
    this.store.dispatch(DoctorPageActions.loadDoctorRetried({ doctorId: this.page.id }));
  }
}
