import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';

export interface StepIntroText {
  title: string;
  subtitle: string;
  description: string;
}

/** Says what comes next, and why. */
@Component({
  selector: 'vylo-step-intro',
  imports: [IconComponent, IonContent, VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="flex-layout" tabindex="0">
        <vylo-plus-header [title]="text().title" [subtitle]="text().subtitle" />
        <p>{{ text().description }}</p>
        <ng-content />
        <span><vylo-icon size="xxxl" [name]="icon()" /></span>
      </div>
    </ion-content>
  `,
  styles: `
    p {
      margin-bottom: var(--vylo-space-m);
      /* May name an e-mail address. */
      hyphens: manual;
    }

    span {
      display: grid;
      place-items: center;
      width: clamp(6rem, 15vh, 8rem);
      height: clamp(6rem, 15vh, 8rem);
      margin: auto;
      border-radius: 50%;
      background: var(--vylo-color-primary-tint);
      color: var(--vylo-color-primary);
    }
  `,
  host: { class: 'page-holder' },
})
export class StepIntroComponent {
  readonly text = input.required<StepIntroText>();
  readonly icon = input.required<IconName>();
}
