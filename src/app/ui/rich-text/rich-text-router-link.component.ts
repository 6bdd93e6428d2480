import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { ModalService } from '@vylo/core/modals/modal.service';
import { parseInternalLink } from '@vylo/core/texts/string-utils';

/** Leads to a page of the app, also out of the modal that shows the text. */
@Component({
  imports: [RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <a
      [routerLink]="link().baseUrl"
      [queryParams]="link().queryParams"
      queryParamsHandling="merge"
      (click)="closeModal()"
      ><ng-content
    /></a>
  `,
})
export class RichTextRouterLinkComponent {
  private readonly modals = inject(ModalService);

  readonly url = input.required<string>();
  protected readonly link = computed(() => parseInternalLink(this.url()));

  protected closeModal(): void {
    void this.modals.dismiss();
  }
}
