import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { type Observable, of } from 'rxjs';
import { catchError, map, switchMap } from 'rxjs/operators';
import { DossierService } from './dossier.service';
import type {
  MedicalDocument,
  MedicalDocumentChanges,
  MedicalDocumentWithFile,
  NewMedicalDocument,
} from './medical-document';
import type { PersonalLabel } from './personal-label';
import type { MedicalDocumentFileType } from './upload-flow';

const ADDRESS = `${environment.apiUrl}medicalstorage/documents`;

@Injectable({ providedIn: 'root' })
export class MedicalDocumentService {
  private readonly http = inject(HttpClient);
  private readonly dossier = inject(DossierService);

  uploadMedicalDocument(
    document: NewMedicalDocument,
    file: Blob,
    fileType: MedicalDocumentFileType,
  ): Observable<MedicalDocument> {
    return this.http
      .post<MedicalDocument>(ADDRESS, toForm(document, file, fileType))
      .pipe(
        switchMap((stored) =>
          this.assignLabels(stored.id, document.labels).pipe(
            map((labels) => ({ ...document, ...stored, labels })),
          ),
        ),
      );
  }

  getMedicalDocument(id: string): Observable<MedicalDocumentWithFile> {
    return this.http.get<MedicalDocumentWithFile>(`${ADDRESS}/${encodeURIComponent(id)}`);
  }

  /** Without the labels. */
  updateMedicalDocument({
    id,
    name,
    doctor,
    issued,
    subjectName,
  }: MedicalDocumentChanges): Observable<unknown> {
    const body = { documentName: name, doctorName: doctor, issued, subjectName };
    return this.http.patch(`${ADDRESS}/${encodeURIComponent(id)}`, body);
  }

  deleteMedicalDocument(id: string): Observable<unknown> {
    return this.http.delete(`${ADDRESS}/${encodeURIComponent(id)}`);
  }

  /** Without its labels the document is stored all the same: who is told otherwise uploads it twice. */
  private assignLabels(id: string, labels: PersonalLabel[]): Observable<PersonalLabel[]> {
    if (labels.length === 0) return of(labels);
    return this.dossier.assignLabels(id, labels).pipe(
      map(() => labels),
      catchError((error: unknown) => {
        logger.error('A new document stays without its labels', error);
        return of([]);
      }),
    );
  }
}

function toForm(document: NewMedicalDocument, file: Blob, fileType: MedicalDocumentFileType): FormData {
  const form = new FormData();
  // A scan has no file name of its own, and a file without one cannot be opened by others.
  form.append('file', file, document.fileName ?? `${document.name}.pdf`);
  form.append('name', document.name);
  form.append('contentType', document.contentType);
  form.append('doctor', document.doctor ?? '');
  form.append('subjectName', document.subjectName ?? '');
  form.append('issued', document.issued ?? '');
  form.append('fileType', fileType);
  return form;
}
