import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input, output } from '@angular/core';
import { type Params, RouterLink } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { type StatusLabel, StatusLabelComponent } from '@vylo/ui/buttons/status-label.component';
import { CardTrackingDirective } from '@vylo/ui/directives/card-tracking.directive';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { ThumbnailComponent } from './thumbnail.component';

function refuse(): never {
  throw new Error('Please use itemRouterLink instead routerLink on vylo-service-button');
}

/** A card that leads somewhere: to a page of the app, to an address, or to what `itemClick` does. */
@Component({
  selector: 'vylo-link-card',
  imports: [IconComponent, NgTemplateOutlet, RouterLink, StatusLabelComponent, ThumbnailComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './link-card.component.html',
  styleUrl: './link-card.component.scss',
  hostDirectives: [{ directive: CardTrackingDirective, inputs: ['trackingObject', 'trackingLabel'] }],
})
export class LinkCardComponent {
  private readonly navigation = inject(NavController);

  readonly name = input<string>();
  readonly description = input<string>();
  readonly icon = input<IconName>();
  readonly externalImage = input<string>();
  readonly labels = input<readonly StatusLabel[]>();
  readonly detailIcon = input<IconName>('vylo-essential-chevron');
  readonly itemRouterLink = input<string | readonly unknown[]>();
  readonly queryParams = input<Params>();
  readonly state = input<Record<string, unknown>>();
  readonly href = input<string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  /** The router's own directive would navigate a disabled card, too. */
  readonly routerLink = input(undefined, { transform: refuse });

  readonly itemClick = output<Event>();

  protected tap(event: Event): void {
    event.stopPropagation();
    if (this.itemRouterLink()) this.navigation.setDirection('forward');
    this.itemClick.emit(event);
  }
}
