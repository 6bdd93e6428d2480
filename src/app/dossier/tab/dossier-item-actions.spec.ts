import type { Action } from '@ngrx/store';
import { go, openExternalAppOrStore } from '@vylo/core/store/core.actions';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { TEXTS } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { chooseFromDossierItemMenu, openDossierItem } from './dossier-item-actions';
import { getDossierItemInfo } from './dossier-item-info';
import type { DossierContextMenuAction } from './dossier-item-menu';

const context = { texts: TEXTS, userName: 'Luca Meier' };
const report = (size?: number) => dossierItem('RECEIVED_MEDICAL_DOCUMENT', { size });
const message = dossierItem('MEDICAL_MESSAGE');
const appointmentId = 'pharmacy_appointment';

it.each<[DossierContextMenuAction, DossierItem, Action]>([
  ['info', message, openDossierItem(message)],
  ['delete', message, DossierActions.deleteItemClicked({ item: message })],
  [
    'delete',
    dossierItem('PHARMACY_APPOINTMENT'),
    PharmacyAppointmentActions.deleteAppointmentClicked({ appointmentId }),
  ],
  [
    'cancel',
    dossierItem('TELEMEDICINE_APPOINTMENT', { id: 'call' }),
    TelemedicineActions.cancelAppointmentClicked({ appointmentId: 'call' }),
  ],
  [
    'send-to-doctor',
    dossierItem('ASSESSMENT'),
    DoctorPageActions.sendAssessmentDocument({ assessmentId: 'assessment' }),
  ],
  ['send-to-doctor', report(), DoctorPageActions.sendMedicalDocument({ documentId: report().id })],
  ['send-to-doctor', report(10_000_001), go({ path: ['/doctor/document-cannot-be-sent'] })],
])('"%s" for %o', (chosen, item, action) => {
  expect(chooseFromDossierItemMenu(item, chosen, context)).toEqual(action);
});

const prescription = (status: string, pharmacy?: { id: string; name: string }) =>
  dossierItem('PRESCRIPTION', { medications: [{ name: 'Ibuprofen' }], status, pharmacy });

it.each([
  [prescription('redeemed', { id: 'a/b', name: 'A & B' }), '"/my-pharmacies/list/a%2Fb">A &amp; B</a>'],
  [
    prescription('redeemed', { id: 'org-2a7bb37c371a1c84596af2715f80a465', name: '' }),
    'amavita.example/de/faq">Amavita</a>',
  ],
  [prescription('expired'), 'abgelaufen'],
])('the sheet about %o says where the medication is', (item, text) => {
  expect(getDossierItemInfo(item, context)?.infoData.details).toContain(text);
});

it.each([
  ['UPLOADED_MEDICAL_DOCUMENT', undefined],
  ['STRUCTURED_DOCUMENT', undefined],
  ['RECEIVED_MEDICAL_DOCUMENT', 'Luca Meier'],
  ['PRESCRIPTION', ''],
] as const)('%s that names nobody is said to be about %s', (type, name) => {
  expect(getDossierItemInfo(dossierItem(type), context)?.infoData.for).toBe(name);
});

it('leads on to the insurer only when it knows of the visit', () => {
  const actionFor = (timeFrameStatus: 'booked' | 'eligible') =>
    getDossierItemInfo(dossierItem('ASSESSMENT', { extensions: { timeFrameStatus } }), context)?.button
      ?.action;
  expect([actionFor('booked'), actionFor('eligible')]).toEqual([
    openExternalAppOrStore.openMyTessan(),
    undefined,
  ]);
});
