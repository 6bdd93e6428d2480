import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { back, backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';

/** Stands where a feature is still being built. */
@Component({
  selector: 'vylo-placeholder',
  imports: [ButtonComponent, IonContent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-content>
      <div class="page">
        <h1>{{ texts().common.placeholder.title }}</h1>
        <p>{{ texts().common.placeholder.lead }}</p>
        <vylo-button [buttonText]="texts().common.actions.back" (buttonClick)="leave()" />
      </div>
    </ion-content>
  `,
  styles: `
    .page {
      display: grid;
      gap: var(--vylo-space-m);
      align-content: center;
      min-height: 100%;
      padding: var(--vylo-space-l);
    }
  `,
})
export class PlaceholderPage {
  private readonly store = inject(Store);
  private readonly visited = inject(RoutingStateService);

  protected readonly texts = injectTexts();

  protected leave(): void {
    const isFirst = this.visited.getHistory().length < 2;
    this.store.dispatch(isFirst ? backAnimated({ path: ['/page/home'] }) : back());
  }
}
