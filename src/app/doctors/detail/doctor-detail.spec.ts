import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { logger } from '@vylo/core/logger/logger';
import { TEXTS, setUpApp } from '../../../testing/app';
import { doctor, practice } from '../../../testing/health-providers';
import { DoctorModule } from '../doctor.module';
import { DoctorPageActions } from '../public/doctor-page.actions';
import type { HealthProvider } from '../public/health-provider';
import { DoctorDetailPage } from './doctor-detail.page';
import { getProviderActions } from './provider-actions';

const { detail, search } = TEXTS.doctor;

describe('page of a doctor or practice', () => {
  async function open(id: string) {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { store } = setUpApp([provideRouter([{ path: 'doctor', loadChildren: () => DoctorModule }])], {
      cachedUserData: {
        language: 'de',
        basicInsurance: { insurerId: '8', modelId: '2', gkProviderId: 'see' },
      },
    });
    const harness = await RouterTestingHarness.create();
    const component = await harness.navigateByUrl(`/doctor/list/${id}`, DoctorDetailPage);
    component.ionViewWillEnter();
    const page = harness.routeNativeElement as HTMLElement;
    const settle = () => harness.fixture.whenStable();
    const request = (end: string) =>
      TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith(end));
    await settle();
    return { page, request, settle, store };
  }

  it('shows the family practice with its doctors, after a second try', async () => {
    const { page, request, settle } = await open('see');
    request('doctors/see').flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(page.textContent).toContain(TEXTS.common.error.dataLoadingError);
    page.querySelector<HTMLElement>('vylo-loading-container-error button')?.click();
    request('doctors/see').flush(practice('see'));
    request('see/doctors').flush([doctor('Frei')]);
    await settle();
    expect(page.textContent).toContain(detail.familyPractice);
    expect(page.textContent).toContain('Dr. Frei');
    expect(page.querySelector('vylo-bookmark')).toBeNull();
  });

  it('keeps to its own doctor when another one is opened above it', async () => {
    const { page, request, settle, store } = await open('Frei');
    request('doctors/Frei').flush(doctor('Frei'));
    store.dispatch(DoctorPageActions.doctorDetailPageEntered({ doctorId: 'Imhof' }));
    request('doctors/Imhof').flush(doctor('Imhof'));
    await settle();
    expect(page.textContent).toContain('Dr. Frei');
    expect(page.textContent).not.toContain('Dr. Imhof');
  });
});

describe('what a doctor or practice offers', () => {
  const { bookAppointment } = TEXTS.common.actions;
  const all = { booking: true, documentSharing: true, medicalMessage: true };
  const rowsOf = (provider: HealthProvider, offers = all, goScheduleAppointmentOnGab = true) =>
    getProviderActions(provider, {
      offers,
      insurance: { insurerId: '1' },
      goScheduleAppointmentOnGab,
      texts: TEXTS,
    }).map(({ label, note, action }) => [
      label,
      note,
      action && ('path' in action ? action.path : action.type),
    ]);

  const booked = (appointmentBooking: object) =>
    doctor('a', { extensions: { appointmentBooking: { hpdEnabled: true, ...appointmentBooking } } });
  const both = booked({ medicosearch: { practicePermanentId: '1' }, goScheduleDoctor: { id: '2' } });
  const [widget, steps] = [
    '[Doctor] Book Appointment Clicked',
    '[Generic Appointment] Generic Appointment Clicked',
  ];
  const connected = practice('see', {
    organization: {
      documentSharingEnabledForPractice: true,
      medicalMessageEnabled: true,
      medicalMessageActive: true,
    },
    extensions: { doctorConnect: { connection: { status: 'CONNECTED', connectionType: 'ORGANIZATION' } } },
  });
  const quadrix = doctor('a', {
    extensions: { doctorConnect: { connectable: true, ondalinkProductTypes: ['QUADRIX_INSTITUTION'] } },
  });
  const { active } = TEXTS.common.messages;

  it.each([
    ['no way to book', booked({}), [[bookAppointment, detail.bookingNotSupported, undefined]]],
    ['two ways to book', both, [widget, steps].map((type) => [bookAppointment, undefined, type])],
    [
      'a connection',
      connected,
      [
        [
          detail.stopSharing,
          TEXTS.doctor.connect.states.CONNECTED,
          '[Doctor] Disconnect From Doctor Clicked',
        ],
        [search.fields.medicalMessage, active, ['/medical-message/activation', 'see']],
      ],
    ],
    ...(['PROCESSING', 'REJECTED'] as const).map((status): [string, HealthProvider, unknown[]] => [
      `a request that is ${status}`,
      doctor('a', {
        extensions: {
          doctorConnect: { connectable: true, connection: { status, connectionType: 'DOCTOR' } },
        },
      }),
      [[search.fields.connectable, TEXTS.doctor.connect.states[status], ['/doctor/list', 'a', 'connection']]],
    ]),
    ['documents for others', quadrix, [[search.fields.connectable, detail.onlyTessanQuadrix, undefined]]],
    [
      'a practice that is booked through its doctors',
      practice('b', { organization: { appointmentsBookable: true } }),
      [],
    ],
  ])('%s', (_, provider, rows) => {
    expect(rowsOf(provider)).toEqual(rows);
    expect(rowsOf(provider, { booking: false, documentSharing: false, medicalMessage: false })).toEqual([]);
  });
});
