import { ChangeDetectionStrategy, Component, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { Store } from '@ngrx/store';
import { toTop } from '@vylo/core/navigation/to-top';
import { goAsRoot } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { insurersByName } from '@vylo/profile/public/insurer-registry';
import { selectHasInsurer } from '@vylo/profile/public/profile.selectors';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { VyloPlusHeaderComponent } from '@vylo/onboarding/widgets/vylo-plus-header.component';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ImageButtonComponent } from '@vylo/ui/buttons/image-button.component';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { InsurerListComponent } from './insurer-list.component';

/** In the order in which they are offered. */
const PARTNERS = ['Tessan', 'Nubra', 'Duromel', 'Ostrel'].map((name) => ({
  name,
  id: insurersByName.get(name)?.id ?? '',
  logo: `/assets/img/cobranding/${name.toLowerCase()}/logo.svg`,
}));

/** Which insurer the user has: the partners by their logos, all others in a list. */
@Component({
  selector: 'vylo-insurer-select',
  imports: [ButtonComponent, ImageButtonComponent, InsurerListComponent, IonContent, VyloPlusHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './insurer-select.component.html',
  styles: `
    .partners {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--vylo-space-m);
    }
  `,
})
export class InsurerSelectComponent {
  private readonly content = viewChild.required(IonContent);
  private readonly relay = inject(VyloPlusService);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly partners = PARTNERS;
  protected readonly showInsurerSelection = signal(false);

  constructor() {
    // Who has an account after all finds it on the first page. A wrong insurer would go along to home.
    if (this.store.selectSignal(selectIsPreviewUser)() && !this.store.selectSignal(selectHasInsurer)()) {
      this.relay.updateHeader({
        cancelButton: { textFn: ({ common }) => common.actions.back, onClick: () => this.leave() },
      });
    }
  }

  protected showAll(): void {
    this.showInsurerSelection.set(true);
    toTop(this.content());
  }

  protected select(insurerId: string): void {
    this.store.dispatch(InsurerSelectActions.insurerSelected({ insurerId }));
  }

  private leave(): void {
    this.relay.finishAction({ dismiss: true });
    this.store.dispatch(goAsRoot({ path: ['/onboarding/hello'] }));
  }
}
