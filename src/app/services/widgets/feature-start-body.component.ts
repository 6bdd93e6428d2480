import { ChangeDetectionStrategy, Component, type OnInit, computed, inject, input } from '@angular/core';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { selectFamilyCare } from '@vylo/profile/public/profile.selectors';
import type { LayoutKey } from '../public/service-definition';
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
    <vylo-page-header [icon]="icon() ?? service()?.icon" [title]="heading()" [familyCare]="isForFamilies()" />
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
export class FeatureStartBodyComponent implements OnInit {
  private readonly store = inject(Store);
  private readonly hasFamilyCare = this.store.selectSignal(selectFamilyCare);
  private readonly texts = injectTexts();

  /** The feature's layout key. Its icon and title stand where the page names none. */
  readonly featureType = input<LayoutKey>();
  readonly icon = input<IconName>();
  readonly title = input<string>();
  /** Markup, mostly a list; its links stay in the app. */
  readonly description = input<string>();
  readonly providedBy = input<string>();

  protected readonly heading = computed(() => {
    const type = this.featureType();
    return this.title() ?? (type && this.texts().services[type].title);
  });
  protected readonly service = computed(() =>
    serviceFeatureRegistry.getByLayoutKey(this.featureType() ?? ''),
  );
  protected readonly isForFamilies = computed(() =>
    Boolean(this.hasFamilyCare() && this.service()?.isFamilyCare),
  );

  ngOnInit(): void {
    this.store.dispatch(LayoutActions.serviceStartEntered());
  }
}
