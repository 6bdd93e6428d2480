import { type Signal, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type ParamMap } from '@angular/router';

/**
 * What stands behind the "?" of a page's address. A page that lies below others comes up again when its address is opened
 * once more, whatever stands there now: an outcome would tell of what was before.
 */
export function injectQuery(): Signal<ParamMap> {
  const route = inject(ActivatedRoute);
  return toSignal(route.queryParamMap, { initialValue: route.snapshot.queryParamMap });
}
