import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { selectFamilyCare } from '@vylo/profile/public/profile.selectors';
import { serviceFeatureRegistry } from '../public/service-feature-registry';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { ProvidedByComponent } from '@vylo/ui/notices/provided-by.component';
import { PageHeaderComponent } from '@vylo/ui/page/page-header.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** What a feature says of itself on its start page. Content marked `slot="after"` comes last. */
@Component({
  selector: 'vylo-feature-start-body',
  imports: [HyperlinkPipe, PageHeaderComponent, ProvidedByComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-header [icon]="icon()" [title]="title()" [familyCare]="isForFamilies()" />
    @if (description()) {
      <div class="description" [innerHTML]="description() | hyperlink"></div>
    }
    <ng-content />
    @if (providedBy(); as providedBy) {
      <vylo-provided-by [providedBy]="providedBy" />
    }
    <ng-content select="[slot=after], [after]" />
  `,
  styleUrl: './feature-start-body.component.scss',
})
export class FeatureStartBodyComponent {
  private readonly hasFamilyCare = inject(Store).selectSignal(selectFamilyCare);

  readonly icon = input<IconName>();
  readonly title = input<string>();
  /** Markup, mostly a list; its links stay in the app. */
  readonly description = input<string>();
  readonly providedBy = input<string>();
  /** The feature's layout key. */
  readonly featureType = input<string>();

  protected readonly isForFamilies = computed(
    () =>
      Boolean(this.hasFamilyCare()) &&
      Boolean(serviceFeatureRegistry.getByLayoutKey(this.featureType() ?? '')?.isFamilyCare),
  );
}
