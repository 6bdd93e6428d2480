import { ChangeDetectionStrategy, Component, input } from '@angular/core';

/** What a step of the tour speaks of, drawn in the colours of the user's insurer. */
@Component({
  selector: 'vylo-app-tour-picture',
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './app-tour-picture.component.html',
  styleUrl: './app-tour-picture.component.scss',
})
export class AppTourPictureComponent {
  /** From 1. */
  readonly step = input.required<number>();
}
