import { inputBinding, outputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { LayoutActions } from '@vylo/home/public/layout.store';
import type { LayoutConfig } from '@vylo/home/public/layout-config';
import { TEXTS, setUpApp } from '../../../testing/app';
import { doctor, practice } from '../../../testing/health-providers';
import type { HealthProvider } from '../public/health-provider';
import { DoctorItemCardComponent } from './doctor-item-card.component';
import { DoctorListItemCardComponent } from './doctor-list-item-card.component';

const { fields } = TEXTS.doctor.search;
const SERVICES = ['APPOINTMENT_BOOKING_MEDICOSEARCH', 'DOCUMENT_SHARING_ONDAVIA', 'MEDICAL_MESSAGES'];
const CONNECTED = { status: 'CONNECTED', connectionType: 'ORGANIZATION' } as const;

async function show(provider: HealthProvider, activeServices = SERVICES) {
  const { store } = setUpApp();
  store.dispatch(
    LayoutActions.loadLayoutSucceeded({
      layoutConfig: { activeServices, featureCards: [], spotlights: [] } as unknown as LayoutConfig,
    }),
  );
  const fixture = TestBed.createComponent(DoctorListItemCardComponent, {
    bindings: [inputBinding('doctor', signal(provider))],
  });
  await fixture.whenStable();
  const card = fixture.nativeElement as HTMLElement;
  const icons = [...card.querySelectorAll('div > span:has(vylo-icon)')];
  return { card, icons: icons.map(({ textContent }) => textContent.trim()) };
}

describe('card of a doctor or practice', () => {
  const busy = practice('see', {
    favorite: true,
    organization: {
      appointmentsBookable: true,
      documentSharingEnabled: true,
      medicalMessageEnabled: true,
      medicalMessageActive: true,
    },
    extensions: { doctorConnect: { connectId: 'see', connection: CONNECTED } },
  });

  it('tells what is offered, and what the user has already', async () => {
    expect((await show(busy)).icons).toEqual([
      TEXTS.doctor.list.favorite,
      fields.appointmentsBookable,
      fields.connectable,
      `${fields.connectable}: aktiv`,
      `${fields.medicalMessage}: aktiv`,
    ]);
  });

  it('shows nothing that the app does not offer to this user', async () => {
    expect((await show(busy, ['MEDICAL_MESSAGES'])).icons).toEqual([TEXTS.doctor.list.favorite]);
  });

  it('says when a doctor is gone, and nothing else', async () => {
    const { card, icons } = await show(doctor('a', { favorite: true, practitioner: { active: false } }));
    expect(card.textContent).toContain(TEXTS.doctor.list.inactivePractitioner);
    expect(icons).toEqual([]);
  });

  it('shows names as they are', async () => {
    const { card } = await show(doctor('a', { organization: { name: 'Praxis <img src="x">' } }));
    expect(card.textContent).toContain('Praxis <img src="x">');
  });
});

it('can only be chosen for a document when it takes documents', async () => {
  setUpApp();
  const chosen: string[] = [];
  const provider = practice('see', { extensions: { doctorConnect: { connection: CONNECTED } } });
  const fixture = TestBed.createComponent(DoctorItemCardComponent, {
    bindings: [
      inputBinding('doctor', signal(provider)),
      inputBinding('disabled', signal(true)),
      outputBinding<HealthProvider>('cardClicked', ({ id }) => chosen.push(id)),
    ],
  });
  await fixture.whenStable();
  const card = fixture.nativeElement as HTMLElement;
  expect(card.textContent).toContain(TEXTS.doctor.document.cannotReceive);
  card.querySelector('button')?.click();
  expect(chosen).toEqual([]);
});
