import { Injectable, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import type { Observable } from 'rxjs';
import { distinctUntilChanged, map } from 'rxjs/operators';
import type { AccessCheck } from './access-check';
import { type ServiceName, serviceFeatureRegistry } from './service-feature-registry';
import { isServiceActive, selectServiceCheckData } from './service-selectors';

/** Tells which services are there for the user, and what they ask for. A part may be named with its service, "Dossier.upload". */
@Injectable({ providedIn: 'root' })
export class ServiceRepoService {
  private readonly store = inject(Store);
  private readonly checkData = this.store.selectSignal(selectServiceCheckData);

  /** A new value whenever the answer changes. */
  isActive(service: ServiceName, part?: string): Observable<boolean> {
    return this.store.select(selectServiceCheckData).pipe(
      map(() => this.isActiveSync(service, part)),
      distinctUntilChanged(),
    );
  }

  /** As of now; read inside `computed`, it stays up to date. */
  isActiveSync(service: ServiceName, part?: string): boolean {
    const { feature, rules } = this.find(service, part);
    return feature !== undefined && isServiceActive({ ...feature, ...rules }, this.checkData());
  }

  /** In the order in which the user is to pass them. Any text may be asked for, since links carry names, too. */
  getAccessChecks(service: string, part?: string): readonly AccessCheck[] {
    return this.find(service, part).rules?.accessChecks ?? [];
  }

  private find(service: string, part?: string) {
    const [key = '', named = part] = service.split('.');
    const feature = serviceFeatureRegistry.get(key);
    if (!feature && key) logger.error(`Service ${key} not found`);
    return { feature, rules: named ? feature?.parts?.[named] : feature };
  }
}
