import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TEXTS, setUpApp } from '../../../../testing/app';
import { NO_RISK_FACTORS, type PreventionAssessment } from '../../public/prevention-assessment';
import { PreventionResultComponent } from './result.component';

const { result } = TEXTS.prevention;
const pressure = { type: 'blood_pressure', recommendation: 'recommended' };

async function show(changes: Partial<PreventionAssessment>) {
  setUpApp();
  const assessment = {
    ...NO_RISK_FACTORS,
    forOther: true,
    birthDate: '1960-03-17',
    gender: 'f',
    recommendation: 'specific',
    result: [pressure],
    ...changes,
  };
  const fixture = TestBed.createComponent(PreventionResultComponent, {
    bindings: [inputBinding('assessment', () => assessment), inputBinding('isStored', () => true)],
  });
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
}

describe('a result about prevention', () => {
  it('holds for the day on which the questions were answered, and not for today', async () => {
    const page = await show({ createDate: '2024-02-28T23:30:00.000Z' });
    expect(page.textContent).toContain(result.disclaimer.validityText1.replace('#date#', '29.02.2024'));
  });

  it('names the risks that were stated, but not where it rests on age and sex alone', async () => {
    const risks = { smoke: true, highBlood: true };
    const specific = await show(risks);
    expect([...specific.querySelectorAll('li')].map(({ textContent }) => textContent)).toEqual([
      result.riskfactor.highBlood,
      result.riskfactor.smoke,
    ]);
    TestBed.resetTestingModule();
    const unspecific = await show({ ...risks, recommendation: 'unspecific' });
    expect(unspecific.querySelector('li')).toBeNull();
  });

  it('says of a screening what holds for the risk, and otherwise what holds for everybody', async () => {
    const textOf = async (riskfactor: boolean) => {
      TestBed.resetTestingModule();
      const page = await show({ result: [{ ...pressure, riskfactor }] });
      return page.querySelector('#recommended_blood_pressure')?.textContent;
    };
    const { specific, unspecific } = result;
    const [withRisk, without] = [await textOf(true), await textOf(false)];
    expect(withRisk).toContain(specific.blood_pressure.recommendation);
    expect(withRisk).toContain(unspecific.blood_pressure.benefitsAndRisks);
    expect(without).toContain(unspecific.blood_pressure.recommendation);
    expect(without).not.toContain(specific.blood_pressure.riskFactors);
  });
});
