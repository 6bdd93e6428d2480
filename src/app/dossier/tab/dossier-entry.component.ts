import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierItemCardComponent } from '@vylo/dossier/widgets/dossier-item-card.component';
import { nameOfCard } from '@vylo/dossier/widgets/entry-card';
import { selectName } from '@vylo/profile/public/profile.selectors';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import type { ContextMenuItem } from '@vylo/ui/cards/context-menu.component';
import { ContextMenuService } from '@vylo/ui/cards/context-menu.service';
import { chooseFromDossierItemMenu, openDossierItem } from './dossier-item-actions';
import { type DossierContextMenuAction, getDossierItemMenu } from './dossier-item-menu';

/** An entry of the dossier with all that can be done with it. */
@Component({
  selector: 'vylo-dossier-entry',
  imports: [ButtonComponent, DossierItemCardComponent, ServiceDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-dossier-item-card
      #card
      [item]="item()"
      [searchTerm]="searchTerm()"
      [loading]="loading()"
      (cardClick)="open()"
    >
      <vylo-button
        *vyloService="'Dossier.contextMenu'"
        iconOnly
        size="small"
        type="transparent"
        icon="vylo-essential-more"
        trackingLabel="dossier_item_menu"
        [buttonText]="texts().dossier.contextMenu.open + ': ' + nameOfCard(card.card())"
        (buttonClick)="openMenu($event)"
      />
    </vylo-dossier-item-card>
  `,
  styles: `
    :host {
      display: block;
    }

    /* The drawing, not the target around it, ends where the card's text does. */
    vylo-button {
      --vylo-color-primary: var(--vylo-color-neutral-80);

      margin: -0.5rem;
    }
  `,
})
export class DossierEntryComponent {
  private readonly menus = inject(ContextMenuService);
  private readonly services = inject(ServiceRepoService);
  private readonly store = inject(Store);
  private readonly userName = this.store.selectSignal(selectName);

  readonly item = input.required<DossierItem>();
  readonly searchTerm = input<string | null>();
  readonly loading = input(false, { transform: booleanAttribute });

  protected readonly texts = injectTexts();
  protected readonly nameOfCard = nameOfCard;

  protected open(): void {
    this.store.dispatch(openDossierItem(this.item()));
  }

  protected async openMenu(event: Event): Promise<void> {
    const item = this.item();
    const canSendToDoctor = this.services.isActiveSync('DoctorDocumentSharingOndavia');
    const offered = getDossierItemMenu(item, { canSendToDoctor });
    const chosen = await this.menus.choose(event, toMenuItems(offered, this.texts()));
    const context = { texts: this.texts(), userName: this.userName() };
    const action = chosen && chooseFromDossierItemMenu(item, chosen, context);
    if (action) this.store.dispatch(action);
  }
}

function toMenuItems(
  offered: readonly DossierContextMenuAction[],
  { common, doctor, dossier, personalLabels }: Translations,
): (ContextMenuItem & { actionId: DossierContextMenuAction })[] {
  const looks: Record<DossierContextMenuAction, Omit<ContextMenuItem, 'actionId'>> = {
    info: { icon: 'vylo-essential-info', name: dossier.contextMenu.information },
    label: { icon: 'vylo-essential-label', name: personalLabels.label },
    'send-to-doctor': { icon: 'vylo-feature-document-sharing', name: doctor.document.actions.sendToDoctor },
    delete: { icon: 'vylo-essential-delete', name: common.actions.delete, danger: true },
    edit: { icon: 'vylo-essential-edit', name: common.actions.edit },
    share: { icon: 'vylo-essential-forward', name: common.actions.share },
    cancel: { icon: 'vylo-essential-cancel', name: common.actions.cancelAppointment, danger: true },
  };
  return offered.map((actionId) => ({ actionId, ...looks[actionId] }));
}
