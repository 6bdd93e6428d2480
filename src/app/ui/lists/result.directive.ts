import { Directive, TemplateRef, inject, input } from '@angular/core';

interface ResultContext<T> {
  $implicit: T;
  /** From 0. */
  index: number;
}

/** How one result looks, for what shows them all: `<vylo-card *vyloResult="let pharmacy of pharmacies()" … />` */
@Directive({ selector: '[vyloResult]' })
export class ResultDirective<T extends { id: string }> {
  readonly template = inject<TemplateRef<ResultContext<T>>>(TemplateRef);

  readonly vyloResultOf = input.required<readonly T[]>();

  static ngTemplateContextGuard<T extends { id: string }>(
    _: ResultDirective<T>,
    context: unknown,
  ): context is ResultContext<T> {
    return Boolean(context);
  }
}
