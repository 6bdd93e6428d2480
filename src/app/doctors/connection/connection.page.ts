import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { Store } from '@ngrx/store';
import { go } from '@vylo/core/store/core.actions';
import { escapeHtml, fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { PracticeConsentComponent } from '../consent/practice-consent.component';
import { DoctorConnectActions } from '../public/doctor-connect.actions';
import { DoctorPageActions } from '../public/doctor-page.actions';
import { injectPageDoctor } from '../public/page-doctor';
import { getSharingPartnerName } from '../public/provider-rules';
import { ConnectionQuestion } from './connection-questions';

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
  private readonly page = injectPageDoctor('id');

  protected readonly texts = injectTexts();
  protected readonly name = computed(() => {
    const provider = this.page.doctor();
    return provider?.practitioner?.name ?? provider?.organization.name;
  });
  protected readonly request = this.page.request;
  protected readonly reasons = computed(() =>
    fillPlaceholders(this.texts().doctor.connect.reasonsToConnect, {
      name: escapeHtml(getSharingPartnerName(this.page.doctor())),
    }),
  );

  ionViewWillEnter(): void {
    this.store.dispatch(DoctorConnectActions.doctorConnectionPageEntered({ doctorId: this.page.doctorId }));
  }

  protected start(): void {
    const question = ConnectionQuestion.ALREADY_BEEN_THERE;
    this.store.dispatch(
      go({ path: ['/doctor/list', this.page.doctorId, 'connection', 'questions', question] }),
    );
  }

  protected retry(): void {
    this.store.dispatch(DoctorPageActions.loadDoctorRetried({ doctorId: this.page.doctorId }));
  }
}
