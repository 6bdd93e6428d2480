import { inputBinding, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { HealthProvider } from '../public/health-provider';
import { setUpApp } from '../../../testing/app';
import { DoctorDetailCardComponent } from './doctor-detail-card.component';

const doctor = (phone: string | undefined, ownPhone?: string): HealthProvider => ({
  id: '1',
  type: 'ZR_PRACTITIONER',
  practitioner: { name: 'Anna Muster', specialtyCodes: [], phone: ownPhone },
  organization: {
    id: '2',
    name: 'Praxis am See',
    phone,
    address: { street: 'Seestrasse 1', city: 'Zürich' },
  },
});

describe('provider card', () => {
  it('calls the doctor that it shows, also after another one was picked', async () => {
    setUpApp();
    const shown = signal(doctor(undefined));
    const fixture = TestBed.createComponent(DoctorDetailCardComponent, {
      bindings: [inputBinding('doctor', shown)],
    });
    const call = async (next: HealthProvider) => {
      shown.set(next);
      await fixture.whenStable();
      return (fixture.nativeElement as HTMLElement).querySelector('a')?.getAttribute('href');
    };
    expect(await call(doctor('044 111 11 11', '044 222 22 22'))).toBe('tel:+41 44 111 11 11');
    expect(await call(doctor(undefined, '044 222 22 22'))).toBe('tel:+41 44 222 22 22');
    expect(await call(doctor(undefined))).toBeUndefined();
  });
});
