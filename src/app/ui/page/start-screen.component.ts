import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { EmergencyLineComponent } from '@vylo/ui/notices/emergency-line.component';

/** The first thing that a new user sees: logo, welcome, whom to call in an emergency, and what the page projects. */
@Component({
  selector: 'vylo-start-screen',
  imports: [EmergencyLineComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="stage"><img src="/assets/img/logo-mark.svg" alt="Vylo" /></div>
    <h1 [innerHTML]="title()"></h1>
    <vylo-emergency-line />
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      min-height: 100%;
      padding: 0 var(--vylo-page-padding) var(--vylo-space-l);
      background: linear-gradient(var(--vylo-color-primary-tint), var(--vylo-color-white) 55%);
    }

    .stage {
      display: grid;
      flex: 1;
      place-items: center;
      padding: var(--vylo-space-l) 0;
    }

    img {
      /* On a low screen the words need the room more. */
      --size: min(48vw, clamp(64px, 50vh - 200px, 22vh), 11.5rem);
      width: var(--size);
      height: var(--size);
      padding: calc(0.25 * var(--size));
      border-radius: 50%;
      background: var(--vylo-color-white);
    }

    h1 {
      margin-bottom: var(--vylo-space-m);
      font: var(--vylo-text-welcome);
      overflow-wrap: break-word;
    }

    vylo-emergency-line {
      margin-bottom: var(--vylo-space-m);
    }
  `,
})
export class StartScreenComponent {
  /** Markup. */
  readonly title = input('');
}
