import { dossierItem } from '../../../testing/dossier';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { getDossierItemMenu } from './dossier-item-menu';

const now = new Date('2026-03-01T08:00:00Z');
const inHours = (hours: number) => new Date(now.getTime() + hours * 3_600_000).toISOString();

const goschedule = (hours: number) =>
  dossierItem('GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT', { startDateTime: inHours(hours) });
const widget = (bookingStatus: 'ACCEPTED' | 'PENDING', hours: number) =>
  dossierItem('MEDICO_SEARCH_DOCTOR_APPOINTMENT', { bookingStatus, startTime: inHours(hours) });
const generic = (hours: number, cancellationDeadlineInHours?: number) =>
  dossierItem('GENERIC_APPOINTMENT', { start: inHours(hours), cancellationDeadlineInHours });
const pharmacy = (status: string, hours: number) =>
  dossierItem('PHARMACY_APPOINTMENT', { status, startDateTime: inHours(hours) });
const call = (hours: number) => dossierItem('TELEMEDICINE_APPOINTMENT', { dateTime: inHours(hours) });

it.each<[string, DossierItem, 'cancel' | 'delete' | undefined]>([
  ['a doctor in just under 25 hours', goschedule(24.98), undefined],
  ['a doctor in 25 hours', goschedule(25), 'cancel'],
  ['a doctor of yesterday', goschedule(-24), undefined],
  ['an accepted request in 49 hours', widget('ACCEPTED', 49), 'cancel'],
  ['an accepted request in 48 hours', widget('ACCEPTED', 48), undefined],
  ['an open request', widget('PENDING', 100), undefined],
  ['an open request that is over', widget('PENDING', -1), 'delete'],
  ['an appointment without a deadline', generic(0.1), 'cancel'],
  ['an appointment within its deadline', generic(47.9, 48), undefined],
  ['a pharmacy that has closed the case', pharmacy('DONE', 100), undefined],
  ['a pharmacy in time', pharmacy('OPEN', 25), 'cancel'],
  ['a pharmacy of yesterday', pharmacy('DONE', -24), 'delete'],
  ['a call to come', call(0.1), 'cancel'],
  ['a call that is over', call(-0.1), 'delete'],
])('%s', (_what, item, last) => {
  const menu = getDossierItemMenu(item, { canSendToDoctor: true, now });
  expect(menu).toEqual(['info', 'label', last].filter(Boolean));
});
