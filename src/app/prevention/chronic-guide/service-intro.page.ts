import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { openOutside } from '@vylo/core/device/open-outside';
import { injectTexts } from '@vylo/core/texts/texts';
import { FeatureStartBodyComponent } from '@vylo/services/widgets/feature-start-body.component';
import { ServiceDirective } from '@vylo/services/widgets/service.directive';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import type { IconName } from '@vylo/ui/icon/icon.component';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { ContentfulRtToHtmlPipe } from '@vylo/ui/rich-text/contentful-rt-to-html.pipe';
import { ServiceIntroActions } from '../public/chronic-guide.actions';
import { selectServiceIntroPage } from '../public/service-intro.store';
import { isSystemLink } from './system-link';

/** Presents a service outside the app, before people leave for it. */
@Component({
  selector: 'vylo-chronic-guide-service-intro',
  imports: [
    ButtonComponent,
    ContentfulRtToHtmlPipe,
    FeatureStartBodyComponent,
    LoadingPaneComponent,
    PageFrameComponent,
    ServiceDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './service-intro.page.html',
})
export class ChronicGuideServiceIntroPage {
  private readonly slug = String(inject(ActivatedRoute).snapshot.params['slug']);
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly request = this.store.selectSignal(selectServiceIntroPage(this.slug));
  protected readonly icon = computed(() => {
    const icon = this.request().data?.icon;
    return icon ? (`${icon}-l` as IconName) : undefined;
  });

  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    this.store.dispatch(ServiceIntroActions.serviceIntroPageEntered());
  }

  protected iconOf(link: string): IconName {
    if (!isSystemLink(link)) return 'vylo-essential-external-link';
    return /^tel:/i.test(link) ? 'vylo-essential-phone' : 'vylo-essential-mail';
  }

  protected open(externalLink: string): void {
    if (isSystemLink(externalLink)) openOutside(externalLink);
    this.store.dispatch(ServiceIntroActions.serviceIntroButtonClicked({ externalLink }));
  }
}
