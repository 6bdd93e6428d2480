import { Injectable, inject } from '@angular/core';
import { isRefused } from '@vylo/core/request/is-refused';
import { AssessmentService } from '@vylo/dossier/public/assessment.service';
import { isOfType } from '@vylo/dossier/public/dossier-item';
import { DossierService } from '@vylo/dossier/public/dossier.service';
import { EMPTY, type Observable, concat } from 'rxjs';
import { catchError, first, mergeMap, switchMap, take, tap } from 'rxjs/operators';
import type { AssessmentDetail } from '../public/assessment-detail';
import { type EvaluationRequest, SymptomcheckerService } from '../public/symptomchecker.service';

/** Comes to a result. One whose reply got lost is looked for in the dossier before it is made again. */
@Injectable({ providedIn: 'root' })
export class EvaluationService {
  private readonly assessments = inject(AssessmentService);
  private readonly dossier = inject(DossierService);
  private readonly symptomchecker = inject(SymptomcheckerService);
  private lost: { answers: string; since: string } | undefined;

  evaluate(request: EvaluationRequest): Observable<AssessmentDetail> {
    const answers = this.symptomchecker.answers();
    // Other answers may come to another result.
    const lost = this.lost?.answers === answers ? this.lost : undefined;
    const attempt = lost ?? { answers, since: new Date().toISOString() };
    const evaluated$ = this.symptomchecker
      .evaluateAssessment(request)
      .pipe(tap({ error: (error: unknown) => (this.lost = isRefused(error) ? undefined : attempt) }));
    return concat(lost ? this.findSaved(request, lost.since) : EMPTY, evaluated$).pipe(take(1));
  }

  private findSaved({ birthDate }: EvaluationRequest, since: string): Observable<AssessmentDetail> {
    return this.dossier.getItems(false).pipe(
      mergeMap(({ items }) => items.filter(isOfType('ASSESSMENT'))),
      first((saved) => saved.dateTime >= since && saved.birthDate === birthDate),
      switchMap(({ id }) => this.assessments.getAssessment(id)),
      catchError(() => EMPTY),
    );
  }
}
