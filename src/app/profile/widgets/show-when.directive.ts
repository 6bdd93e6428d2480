import {
  Directive,
  type Signal,
  TemplateRef,
  ViewContainerRef,
  computed,
  effect,
  inject,
  input,
  untracked,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Platform } from '@ionic/angular/platform';
import { Store } from '@ngrx/store';
import { KeyboardService } from '@vylo/core/device/keyboard.service';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectHasKuravo, selectIsVyloPartner } from '../public/profile.selectors';

export type ShowWhenCondition =
  | 'isRegistered'
  | 'isPreview'
  | 'isVyloPartner'
  | 'hasKuravo'
  | 'isPlatform'
  | 'isDateBefore'
  | 'isDateAfter'
  | 'keyboardIsHidden';

/** Shows its template while a condition holds; a list means all of them. The clock is read once. */
@Directive({ selector: '[vyloShowWhen]' })
export class ShowWhenDirective {
  private readonly store = inject(Store);
  private readonly platform = inject(Platform);
  private readonly isKeyboardShown = toSignal(inject(KeyboardService).keyboardShown$);
  private readonly now = Date.now();

  readonly vyloShowWhen = input.required<ShowWhenCondition | readonly ShowWhenCondition[]>();
  readonly vyloShowWhenPlatform = input<Parameters<Platform['is']>[0]>();
  readonly vyloShowWhenDate = input<Date | string>();

  private readonly date = computed(() => new Date(this.vyloShowWhenDate() ?? NaN).getTime());

  private readonly conditions: Record<ShowWhenCondition, Signal<boolean>> = {
    isRegistered: this.store.selectSignal(selectIsLoggedIn),
    isPreview: this.store.selectSignal(selectIsPreviewUser),
    isVyloPartner: this.store.selectSignal(selectIsVyloPartner),
    hasKuravo: this.store.selectSignal(selectHasKuravo),
    isPlatform: computed(() => {
      const name = this.vyloShowWhenPlatform();
      return name !== undefined && this.platform.is(name);
    }),
    isDateBefore: computed(() => this.now < this.date()),
    isDateAfter: computed(() => this.now > this.date()),
    keyboardIsHidden: computed(() => !this.isKeyboardShown()),
  };

  constructor() {
    const template = inject<TemplateRef<void>>(TemplateRef);
    const container = inject(ViewContainerRef);
    const holds = computed(() => [this.vyloShowWhen()].flat().every((key) => this.conditions[key]()));
    effect(() => {
      const isShown = holds();
      untracked(() => {
        container.clear();
        if (isShown) container.createEmbeddedView(template);
      });
    });
  }
}
