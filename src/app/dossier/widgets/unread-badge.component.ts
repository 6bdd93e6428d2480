import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { selectUnreadItems } from '@vylo/dossier/public/dossier.selectors';
import { BadgeComponent } from '@vylo/ui/buttons/badge.component';

/** How many entries of the dossier wait to be read. */
@Component({
  selector: 'vylo-unread-badge',
  imports: [BadgeComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (unreadItems().length; as count) {
      <vylo-badge [label]="count" />
    }
  `,
})
export class UnreadBadgeComponent {
  protected readonly unreadItems = inject(Store).selectSignal(selectUnreadItems);
}
