import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input, output } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { VaccinationConsultationActions } from '../../public/vaccination-consultation.actions';

/** What the pages of the consultation have in common: who leaves one of them takes back all answers. */
@Component({
  selector: 'vylo-consultation-page',
  imports: [ButtonComponent, PageFrameComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame
      confirmClose
      [defaultHref]="defaultHref()"
      [title]="texts().vaccination.consultation.title"
      [heading]="heading()"
      (leave)="reset()"
    >
      <ng-content />
      <vylo-button
        *vyloService="'VaccinationConsultation'"
        [buttonText]="texts().common.actions.continue"
        [disabled]="isIncomplete()"
        (buttonClick)="next.emit()"
      />
    </vylo-page-frame>
  `,
  // Header, content and footer are parts of the page's column.
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class ConsultationPageComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();

  readonly heading = input.required<string>();
  /** Where back leads a user who entered the app on this page. */
  readonly defaultHref = input.required<string>();
  readonly isIncomplete = input(false, { transform: booleanAttribute });
  readonly next = output();

  protected reset(): void {
    this.store.dispatch(VaccinationConsultationActions.resetState());
  }
}
