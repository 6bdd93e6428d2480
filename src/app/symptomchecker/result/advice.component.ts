import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { openOutside } from '@vylo/core/device/open-outside';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectBasicInsurance, selectPerson } from '@vylo/profile/public/profile.selectors';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent, type ButtonType } from '@vylo/ui/buttons/button.component';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import type { AssessmentDetail } from '../public/assessment-detail';
import { isForSomebodyElse } from '../public/is-for-somebody-else';
import { resolveAdvice } from './advice';
import { adviceButtons } from './advice-buttons';
import type { AdviceButton } from './advice-table';
import { triageOutcome } from './triage-outcome';

/** What the user's insurance asks now, with the ways to do it. */
@Component({
  selector: 'vylo-symptomchecker-advice',
  imports: [AccordionComponent, ButtonComponent, HyperlinkPipe, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (advice().text || hasButton()) {
      <vylo-accordion open [title]="advice().title">
        @if (advice().text) {
          <p [innerHTML]="advice().text | hyperlink"></p>
          @if (isForSomeoneElse()) {
            @let messages = texts().symptomchecker.result.messages;
            <p>{{ isHelpFirst() ? messages.reportAfterwards : messages.sameInsurance }}</p>
          }
        }
        @for (button of buttons(); track button.name) {
          <vylo-button
            *vyloService="button.service; checksCompleted: button.tap"
            [icon]="button.icon"
            [buttonText]="button.label"
            [type]="button.type"
            [disabled]="button.isDisabled"
            (buttonClick)="button.tap()"
          />
        }
      </vylo-accordion>
    }
  `,
  styles: `
    :host {
      display: block;

      &:empty {
        display: none;
      }
    }
  `,
})
export class SymptomcheckerAdviceComponent {
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly insurance = this.store.selectSignal(selectBasicInsurance);
  private readonly user = this.store.selectSignal(selectPerson);

  protected readonly texts = injectTexts();

  readonly assessment = input.required<AssessmentDetail>();

  /** The app knows the insurance of the user only. */
  protected readonly isForSomeoneElse = computed(() => isForSomebodyElse(this.assessment(), this.user()));
  /** The user's insurer would hear of a treatment that the user doesn't have. */
  private readonly reportable = computed((): AssessmentDetail =>
    this.isForSomeoneElse()
      ? { ...this.assessment(), extensions: { timeFrameStatus: 'not-eligible' } }
      : this.assessment(),
  );
  protected readonly advice = computed(() =>
    resolveAdvice(this.reportable(), this.insurance(), this.texts()),
  );
  protected readonly buttons = computed(() => {
    const details = adviceButtons(this.reportable(), this.insurance(), this.texts());
    // Duromel's report names nobody: it would count for the user.
    const withheld = this.isForSomeoneElse() && 'REPORT_EMERGENCY_TREATMENT';
    const offered = this.advice().buttons.filter((name) => name !== withheld);
    return offered.map((name, position) => {
      const { label, service, action, phone } = details[name];
      const tap = () => {
        if (action) this.store.dispatch(action);
        else if (phone) openOutside(phone);
      };
      const icon = phone ? ('vylo-essential-phone' as const) : undefined;
      const type = this.typeOf(name, position);
      return { name, type, label, icon, service, tap, isDisabled: !action && !phone };
    });
  });
  /** All else comes after the call for help, or after the hospital. */
  protected readonly isHelpFirst = computed(() =>
    /emergency|hospital/.test(triageOutcome(this.assessment().assessment).group),
  );
  /** Not everybody has the service of each. */
  protected readonly hasButton = computed(() =>
    this.buttons().some(({ service }) => !service || this.services.isActiveSync(service)),
  );

  private typeOf(button: AdviceButton, position: number): ButtonType {
    if (button === 'CALL_EMERGENCY') return 'danger-yes';
    return position === 0 && !this.isHelpFirst() ? 'primary' : 'secondary';
  }
}
