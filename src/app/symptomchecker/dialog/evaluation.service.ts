import { Injectable, inject } from '@angular/core';
import { isRefused } from '@vylo/core/request/is-refused';
import { AssessmentService } from '@vylo/dossier/public/assessment.service';
import { isOfType } from '@vylo/dossier/public/dossier-item';
import { DossierService } from '@vylo/dossier/public/dossier.service';
import { EMPTY, type Observable, throwError } from 'rxjs';
import { catchError, first, mergeMap, switchMap, throwIfEmpty } from 'rxjs/operators';
import type { AssessmentDetail } from '../public/assessment-detail';
import { type EvaluationRequest, SymptomcheckerService } from '../public/symptomchecker.service';

/** Comes to a result. When the answer gets lost, the dossier may hold it all the same: it is not made twice. */
@Injectable({ providedIn: 'root' })
export class EvaluationService {
  private readonly assessments = inject(AssessmentService);
  private readonly dossier = inject(DossierService);
  private readonly symptomchecker = inject(SymptomcheckerService);

  evaluate(request: EvaluationRequest): Observable<AssessmentDetail> {
    const begun = new Date().toISOString();
    return this.symptomchecker
      .evaluateAssessment(request)
      .pipe(
        catchError((error: unknown) =>
          isRefused(error)
            ? throwError(() => error)
            : this.findSaved(request, begun).pipe(throwIfEmpty(() => error)),
        ),
      );
  }

  private findSaved({ birthDate }: EvaluationRequest, begun: string): Observable<AssessmentDetail> {
    return this.dossier.getItems(false).pipe(
      mergeMap(({ items }) => items.filter(isOfType('ASSESSMENT'))),
      // An earlier one may say something else.
      first((saved) => saved.dateTime >= begun && saved.birthDate === birthDate),
      switchMap(({ id }) => this.assessments.getAssessment(id)),
      catchError(() => EMPTY),
    );
  }
}
