import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { selectCobranding } from '../public/layout.store';

/** The logo of the app, or of the partner insurer that the user has. */
@Component({
  selector: 'vylo-cobranding-logo',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<img class="app-logo" alt="Vylo" [src]="source()" [style.scale]="scaleFactor()" />`,
  styles: `
    :host {
      display: inline-flex;
    }

    img {
      height: min(1.75rem, 8vw);
    }
  `,
})
export class CobrandingLogoComponent {
  private readonly cobranding = inject(Store).selectSignal(selectCobranding);

  readonly scaleFactor = input(1);

  protected readonly source = computed(() => {
    const partner = this.cobranding();
    return partner ? `/assets/img/cobranding/${partner.id}/logo.svg` : '/assets/img/vylo-logo-blue-long.svg';
  });
}
