import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { injectTexts } from '@vylo/core/texts/texts';
import type { DossierInfoData } from '@vylo/dossier/public/dossier-item';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ChipComponent } from '@vylo/ui/choices/chips/chip.component';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ModalHeaderComponent } from '@vylo/ui/modals/modal-header.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** Whom an entry is from, whom it is about, and when it was made. */
@Component({
  selector: 'vylo-dossier-item-info',
  imports: [ButtonComponent, ChipComponent, HyperlinkPipe, IconComponent, ModalHeaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-modal-header [title]="texts().dossier.contextMenu.information" (closeClick)="close()" />
    <h3><vylo-icon size="l" [name]="infoData().icon" />{{ infoData().name }}</h3>
    <dl class="labelled-values">
      @for (fact of facts(); track fact.term) {
        <dt>{{ fact.term }}</dt>
        <dd>{{ fact.value || '-' }}</dd>
      }
      <dt>{{ texts().personalLabels.label }}</dt>
      <dd>
        @for (label of infoData().labels; track label.id) {
          <vylo-chip [label]="label.name" [color]="label.color" />
        } @empty {
          -
        }
      </dd>
      <dt>{{ texts().personalLabels.details }}</dt>
      @if (infoData().details; as details) {
        <dd class="details" [innerHTML]="details | hyperlink"></dd>
      } @else {
        <dd>-</dd>
      }
    </dl>
    @if (buttonName(); as name) {
      <vylo-button type="secondary" [buttonText]="name" (buttonClick)="close({ buttonClicked: true })" />
    }
  `,
  styles: `
    h3 {
      display: flex;
      gap: var(--vylo-space-s);
      margin-bottom: var(--vylo-space-l);
      overflow-wrap: anywhere;
    }

    vylo-icon {
      color: var(--vylo-color-primary);
    }

    .details {
      font: var(--vylo-text-body);
    }
  `,
  host: { class: 'dialog stack', '(click)': 'followLink($event)' },
})
export class DossierItemInfoComponent {
  private readonly dates = inject(DateFnsService);
  private readonly modals = inject(ModalService);

  readonly infoData = input.required<DossierInfoData>();
  /** Leads on from here. */
  readonly buttonName = input<string>();

  protected readonly texts = injectTexts();
  protected readonly facts = computed(() => {
    const { form, date } = this.texts().common;
    const info = this.infoData();
    return [
      { term: form.label.from, value: info.from },
      { term: form.label.for, value: info.for },
      { term: date.date, value: info.date && this.dates.format(info.date, 'PPP') },
    ];
  });

  /** What a link opens must not lie behind the sheet. */
  protected followLink({ target }: Event): void {
    if (target instanceof Element && target.closest('a')) this.close();
  }

  protected close(data?: { buttonClicked: true }): void {
    void this.modals.dismissSilently('modal_dossier_item_info', data);
  }
}
