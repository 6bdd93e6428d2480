import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  booleanAttribute,
  inject,
  input,
  output,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { RoutingStateService, lastTabOf } from '@vylo/core/navigation/routing-state.service';
import { backAnimated } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { IconComponent } from '@vylo/ui/icon/icon.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of } from 'rxjs';
import { trackButtonClick } from './track-button-click';

/** Leaves a feature, back to the tab that the user came from. */
@Component({
  selector: 'vylo-close-button',
  imports: [IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <button type="button" [attr.aria-label]="texts().common.actions.close" (click)="close()">
      <vylo-icon name="vylo-essential-close" size="xl" />
    </button>
  `,
  styles: `
    button {
      display: grid;
      place-items: center;
      min-width: var(--vylo-target-size);
      min-height: var(--vylo-target-size);
      color: var(--vylo-color-neutral-100);
    }
  `,
})
export class CloseButtonComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly store = inject(Store);
  private readonly questions = inject(ModalHelperService);
  private readonly routing = inject(RoutingStateService);

  protected readonly texts = injectTexts();

  /** Asks first. Not together with a leave guard that asks, too. */
  readonly confirmClose = input(false, { transform: booleanAttribute });

  /** Where it goes back to. */
  readonly leave = output<string>();

  /** Other controls of the page may close it, too. */
  close(): void {
    trackButtonClick(this.element, 'Close');
    const isConfirmed$ = this.confirmClose() ? this.questions.openConfirmQuitProcess() : of(true);
    isConfirmed$.subscribe((isConfirmed) => {
      if (isConfirmed) this.goBack();
    });
  }

  private goBack(): void {
    const target = lastTabOf(this.routing.getHistory());
    this.leave.emit(target);
    this.store.dispatch(backAnimated({ path: [target] }));
  }
}
