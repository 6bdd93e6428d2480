import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectFamilyCarePristine } from '@vylo/profile/public/profile.selectors';
import { EducationComponent } from '@vylo/ui/cards/education.component';

/** Suggests to mark what parents can use for their children, too. */
@Component({
  selector: 'vylo-family-care',
  imports: [EducationComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let words = texts().layout.familyCare;
    <vylo-education icon="vylo-feature-family-care" dismissable [title]="words.title" (dismissed)="close()">
      <p>{{ words.body }}</p>
      <button type="button" (click)="turnOn()">
        {{ isUndecided() ? words.turnOn : words.goToSettings }}
      </button>
    </vylo-education>
  `,
  styles: `
    button {
      align-self: flex-start;
      min-height: var(--vylo-target-size);
      color: var(--vylo-color-primary);
      font: var(--vylo-text-body-strong);
    }
  `,
})
export class FamilyCareComponent {
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly isUndecided = this.store.selectSignal(selectFamilyCarePristine);

  protected turnOn(): void {
    this.store.dispatch(LayoutActions.familyCareTurnedOn());
  }

  protected close(): void {
    this.store.dispatch(LayoutActions.familyCareCardClosed());
  }
}
