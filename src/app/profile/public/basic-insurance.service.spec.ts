import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { setUpApp } from '../../../testing/app';
import { holdSecondTries } from '../../../testing/second-tries';
import { BasicInsuranceService } from './basic-insurance.service';
import { getInsurer } from './insurer-lookup';

describe('saving a part of the insurance', () => {
  it.each([
    [{ insurerId: '32' }, { insurerId: '32', fophId: '32' }],
    [{ insurerId: 'ostrel' }, { insurerId: 'ostrel', fophId: getInsurer('ostrel')?.fophId }],
    [{ dataSharingConsent: true }, { dataSharingConsent: true }],
  ])('%j is sent as %j', (changes, body) => {
    setUpApp();
    TestBed.inject(BasicInsuranceService).savePartial(changes).subscribe();
    const { request } = TestBed.inject(HttpTestingController).expectOne(({ method }) => method === 'PATCH');
    expect(JSON.parse(String(request.serializeBody()))).toEqual(body);
  });
});

it('insurance details that are still there without an answer do not count as deleted', () => {
  const askAgainNow = holdSecondTries();
  setUpApp();
  const failed = vi.fn();
  TestBed.inject(BasicInsuranceService).delete().subscribe({ error: failed });
  const backend = TestBed.inject(HttpTestingController);
  backend.expectOne({ method: 'DELETE' }).error(new ProgressEvent('error'));
  askAgainNow();
  backend.expectOne({ method: 'DELETE' }).error(new ProgressEvent('error'));
  backend.expectOne({ method: 'GET' }).flush({ basicInsurance: { insurerId: '8', cardId: '8075' } });
  expect(failed).toHaveBeenCalledOnce();
});
