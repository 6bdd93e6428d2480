import { TestBed } from '@angular/core/testing';
import type { BasicInsurance } from '../../public/user-profile';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { InsuranceCardComponent } from './insurance-card.component';

const { familyDoctor, insurance, cardNumber, insuranceModel } = TEXTS.common.user;
const { familyPracticeNotLoaded } = TEXTS.common.error;
const loaded: BasicInsurance = {
  insurerId: '8',
  cardId: '80756000080000000055',
  modelId: '2',
  customerId: '756000000005',
  cardValidUntil: '2029-12-31',
  gkProviderId: 'praxis-am-see',
  gkProviderInfo: 'Praxis am See',
};

async function show(record: BasicInsurance | null, inputs: Record<string, unknown> = {}, userInsurer = '8') {
  setUpApp([], { cachedUserData: { language: 'de', basicInsurance: { insurerId: userInsurer } } });
  const fixture = TestBed.createComponent(InsuranceCardComponent);
  const heard: string[] = [];
  fixture.componentInstance.editInsuranceData.subscribe(() => heard.push('edit'));
  fixture.componentInstance.showGateKeeperDetails.subscribe(() => heard.push('doctor'));
  for (const [name, value] of Object.entries({ insurance: record, ...inputs })) {
    fixture.componentRef.setInput(name, value);
  }
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const clean = (element?: Element | null) => element?.textContent.replace(/\s+/g, ' ').trim();
  const rows = [...page.querySelectorAll('dt')].map((dt) => [clean(dt), clean(dt.nextElementSibling)]);
  return { page, heard, rows: Object.fromEntries(rows) as Record<string, string> };
}

describe('insurance card', () => {
  it('shows partner users everything, and leads to the family doctor', async () => {
    const { page, rows, heard } = await show(loaded, {
      showGatekeeper: true,
      showGateKeeperLink: true,
      showEditButton: true,
    });
    expect(Object.values(rows)).toEqual([
      'Tessan',
      '80756 00008 00000 00055',
      'Praxis am See',
      '31.12.2029',
      '756000000005',
      'Hausarztmodell',
    ]);
    page.querySelectorAll('button').forEach((button) => button.click());
    expect(heard).toEqual(['doctor', 'edit']);
  });

  it('shows others their insurer and card only', async () => {
    const { rows } = await show(loaded, { showGatekeeper: true }, '1562');
    expect(Object.keys(rows)).toEqual([insurance, cardNumber]);
  });

  it('shows nothing without a record', async () => {
    expect((await show(null, { showEditButton: true })).page.textContent.trim()).toBe('');
  });

  it.each<[string, Partial<BasicInsurance>, row: string, shown: string | undefined]>([
    ['an unknown insurer', { insurerId: '0' }, insurance, '-'],
    ['no card', { cardId: '' }, cardNumber, '-'],
    ['a telemedicine model', { modelId: '5' }, familyDoctor, undefined],
    ['a family doctor not loaded', { gkProviderInfo: null }, familyDoctor, `- ${familyPracticeNotLoaded}`],
    ['a family doctor without a name', { gkProviderInfo: undefined }, familyDoctor, '-'],
    ['a model nobody knows', { modelId: '77' }, insuranceModel, undefined],
  ])('with %s', async (_case, differences, row, shown) => {
    const inputs = { showGatekeeper: true, showFamilyPracticeNotLoaded: true };
    expect((await show({ ...loaded, ...differences }, inputs)).rows[row]).toBe(shown);
  });
});
