import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { trackButtonClick } from './track-button-click';

/** A button that shows a picture in place of words, such as an insurer's logo. */
@Component({
  selector: 'vylo-image-button',
  imports: [IonSpinner, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button
      type="button"
      [class.-selected]="selected()"
      [disabled]="disabled() || loading()"
      [attr.aria-label]="alt()"
      [attr.aria-pressed]="selected()"
      [routerLink]="link()"
      (click)="click($event)"
    >
      @if (loading()) {
        <ion-spinner name="circular" aria-hidden="true" />
      } @else if (image()) {
        <img [src]="image()" alt="" />
      }
    </button>
  `,
  styleUrl: './image-button.component.scss',
  host: { '[class.-block]': "expand() === 'block'" },
})
export class ImageButtonComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly navigation = inject(NavController);

  /** What the picture says; also the analytics label. */
  readonly alt = input<string>();
  readonly image = input<string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly selected = input<boolean>();
  readonly expand = input<'block' | 'inline'>('block');
  readonly loading = input(false, { transform: booleanAttribute });
  readonly buttonRouterLink = input<string | readonly unknown[]>();
  readonly routerDirection = input<'forward' | 'back' | 'root'>('forward');

  readonly buttonClick = output<Event>();

  protected readonly link = computed(() => (this.disabled() ? undefined : this.buttonRouterLink()));

  protected click(event: Event): void {
    event.stopPropagation();
    if (this.link()) this.navigation.setDirection(this.routerDirection());
    this.buttonClick.emit(event);
    trackButtonClick(this.host.nativeElement, this.alt() ?? '');
  }
}
