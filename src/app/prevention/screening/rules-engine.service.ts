import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { ageInYears } from '@vylo/core/dates/date-utils';
import { LazyFilesService } from '@vylo/core/modals/lazy-files.service';
import { versioned } from '@vylo/core/settings/versioned';
import type { Observable } from 'rxjs';
import { map, switchMap } from 'rxjs/operators';
import type { PreventionAssessment, PreventionResultRow } from '../public/prevention-assessment';

interface ResultRule {
  result_set: string;
  result_recommendation: PreventionResultRow['recommendation'];
  riskfactor?: boolean;
}

/** What to ask a person, and which screenings to recommend. Doctors keep the rules in a file of their own. */
@Injectable({ providedIn: 'root' })
export class RulesEngineService {
  private readonly files = inject(LazyFilesService);
  private readonly http = inject(HttpClient);

  /** The names of the question sets for the person's age and gender. */
  getSpecificQuestionSet(assessment: PreventionAssessment): Observable<string[]> {
    return this.decide<{ question_set: string }>('voe_question_set_specific', assessment).pipe(
      map((rules) => rules.map(({ question_set }) => question_set)),
    );
  }

  /** One row for each screening: rules about risks stand before those for everybody. */
  evaluateAssessment(assessment: PreventionAssessment): Observable<PreventionResultRow[]> {
    return this.decide<ResultRule>('voe_result_set', assessment).pipe(
      map((rules) =>
        rules
          .filter(
            ({ result_set: type }, index) => rules.findIndex((one) => one.result_set === type) === index,
          )
          .map(({ result_set: type, result_recommendation: recommendation, riskfactor }) => ({
            type,
            recommendation,
            riskfactor,
          })),
      ),
    );
  }

  private decide<Rule>(decision: string, assessment: PreventionAssessment): Observable<Rule[]> {
    return this.http.get(versioned('../../../assets/prevention/rules.dmn'), { responseType: 'text' }).pipe(
      switchMap(async (file) => {
        const { birthDate } = assessment;
        if (!birthDate) throw new Error('The age is not known');
        const { loadDecisionModel, runDecision } = await this.files.loadAll(
          () => import('./decision-tables'),
        );
        const result = runDecision(decision, await loadDecisionModel(file), {
          ...assessment,
          age: ageInYears(birthDate),
        });
        if (!Array.isArray(result)) throw new Error(`Decision "${decision}" gives one result, not a list`);
        return result as Rule[];
      }),
    );
  }
}
