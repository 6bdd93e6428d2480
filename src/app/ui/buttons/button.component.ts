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
import { type Params, type QueryParamsHandling, RouterLink } from '@angular/router';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { DOUBLE_TAP } from '@vylo/core/device/second-tap';
import { IconComponent, type IconName } from '@vylo/ui/icon/icon.component';
import { leadToMissing } from './lead-to-missing';
import { trackButtonClick } from './track-button-click';

/** "danger" leads to the question whether something may get lost, "danger-yes" answers it, or calls for help. */
export type ButtonType = 'primary' | 'secondary' | 'other' | 'transparent' | 'danger' | 'danger-yes';

/** On any button of the app. */
let lastTap = -Infinity;

@Component({
  selector: 'vylo-button',
  imports: [IconComponent, IonSpinner, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './button.component.html',
  styleUrl: './button.component.scss',
  host: { '[class.-block]': 'isBlock()' },
})
export class ButtonComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef);
  private readonly navigation = inject(NavController);

  /** Caption and accessible name. */
  readonly buttonText = input<string>();
  /** What it belongs to, for those who hear only "Edit". */
  readonly about = input<string>();
  /** For analytics, in place of a caption that says something about the user's health. */
  readonly trackingLabel = input<string>();
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly type = input<ButtonType>('primary');
  readonly icon = input<IconName>();
  readonly size = input<'default' | 'small'>('default');
  readonly iconSlot = input<'start' | 'end'>('end');
  readonly expand = input<'block' | 'inline'>('block');
  readonly loading = input(false, { transform: booleanAttribute });
  readonly iconOnly = input(false, { transform: booleanAttribute });
  readonly buttonRouterLink = input<string | readonly unknown[]>();
  readonly routerDirection = input<'forward' | 'back' | 'root'>('forward');
  readonly queryParams = input<Params>();
  readonly queryParamsHandling = input<QueryParamsHandling>();

  readonly buttonClick = output<Event>();

  protected readonly name = computed(() => [this.buttonText(), this.about()].filter(Boolean).join(': '));
  /** Each second part is a phone number. */
  protected readonly caption = computed(() => this.buttonText()?.split(/(\+?\d+(?: \d+)+)/));
  protected readonly isBlock = computed(() => this.expand() === 'block' && !this.iconOnly());
  protected readonly link = computed(() =>
    this.disabled() || this.loading() ? undefined : this.buttonRouterLink(),
  );

  constructor() {
    // While it is disabled it leads to what is missing, also by keys. Nobody else is to take the tap for its own.
    this.host.nativeElement.addEventListener(
      'click',
      (event) => {
        // It may have come under the finger with the next step: who taps twice out of habit hasn't asked for anything.
        const isSecond = event.timeStamp - lastTap < DOUBLE_TAP;
        lastTap = event.timeStamp;
        if (!this.disabled() || this.loading()) return;
        event.stopImmediatePropagation();
        // An arrow waits for nothing: there is no month before.
        if (!isSecond && !this.iconOnly()) leadToMissing(this.host.nativeElement);
      },
      { capture: true },
    );
  }

  protected click(event: Event): void {
    event.stopPropagation();
    // While it works it keeps the focus, and so hears taps.
    if (this.loading()) return;
    if (this.link()) this.navigation.setDirection(this.routerDirection());
    this.buttonClick.emit(event);
    trackButtonClick(this.host.nativeElement, this.trackingLabel() || this.buttonText() || '');
  }
}
