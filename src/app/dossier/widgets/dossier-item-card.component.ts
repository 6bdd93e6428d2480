import {
  ChangeDetectionStrategy,
  Component,
  EventEmitter,
  Output,
  booleanAttribute,
  computed,
  inject,
  input,
} from '@angular/core';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';
import { HighlightPipe } from '@vylo/core/texts/highlight.pipe';
import { injectTexts } from '@vylo/core/texts/texts';
import { ServiceRepoService } from '@vylo/services/public/service-repo.service';
import { StatusLabelComponent } from '@vylo/ui/buttons/status-label.component';
import { ThumbnailComponent } from '@vylo/ui/cards/thumbnail.component';
import type { DossierItem } from '../public/dossier-item';
import { injectEntryCard, nameOfCard } from './entry-card';

const MAX_LABELS = 3;

/** An entry of the dossier. What stands inside the element follows at its end, such as a menu. */
@Component({
  selector: 'vylo-dossier-item-card',
  imports: [HighlightPipe, IonProgressBar, StatusLabelComponent, ThumbnailComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './dossier-item-card.component.html',
  styleUrl: './dossier-item-card.component.scss',
  host: { '[class.-selected]': 'selected()', '[class.-disabled]': 'disabled()' },
})
export class DossierItemCardComponent {
  private readonly services = inject(ServiceRepoService);
  private readonly toCard = injectEntryCard();

  readonly item = input.required<DossierItem>();
  /** Marked in the title. */
  readonly searchTerm = input<string | null>();
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Absent where nothing can be selected. */
  readonly selected = input<boolean>();
  /** Why it can't be selected. */
  readonly state = input<string>();
  /** The entry is being opened. */
  readonly loading = input(false, { transform: booleanAttribute });

  /** Not a signal output: only a card that somebody listens to is a button. */
  @Output() readonly cardClick = new EventEmitter<void>();

  protected readonly texts = injectTexts();
  readonly card = computed(() => this.toCard(this.item()));
  /** All that the card says: "Abgelehnt", too. */
  protected readonly name = computed(() => {
    const unread = this.item().read ? undefined : this.texts().dossier.unread;
    return [nameOfCard(this.card()), unread, this.card().status?.text, this.state()]
      .filter(Boolean)
      .join(', ');
  });
  protected readonly labels = computed(() => this.item().labels.slice(0, MAX_LABELS));
  /** Labels and states belong to the menu, which not everybody has. */
  protected readonly hasMarks = computed(
    () =>
      (this.labels().length > 0 || this.card().status !== undefined) &&
      this.services.isActiveSync('Dossier.contextMenu'),
  );
  protected touched?: DossierItem;

  /** A search may put another entry under the finger: nobody has tapped that one. */
  protected click(): void {
    const isSame = !this.touched || this.touched.id === this.item().id;
    this.touched = undefined;
    if (isSame && !this.disabled() && !this.loading()) this.cardClick.emit();
  }
}
