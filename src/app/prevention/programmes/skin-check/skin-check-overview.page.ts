import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { openRozaDoror } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ImageButtonComponent } from '@vylo/ui/buttons/image-button.component';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { NoticeComponent } from '@vylo/ui/notices/notice.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { injectOnlineDoctor } from './online-doctor';

const PROVIDERS = [
  { id: 'onlinedoctor', name: 'OnlineDoctor' },
  { id: 'derma2go', name: 'derma2go' },
] as const;
type SkinCheckProvider = (typeof PROVIDERS)[number]['id'];

/** Two services look at pictures of the skin. The user chooses one. */
@Component({
  selector: 'vylo-skin-check-overview-page',
  imports: [
    ButtonComponent,
    CardComponent,
    HyperlinkPipe,
    ImageButtonComponent,
    NoticeComponent,
    PageFrameComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './skin-check-overview.page.html',
  styles: `
    .providers {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--vylo-space-m);
    }
  `,
})
export class SkinCheckOverviewPage {
  private readonly location = inject(Location);
  private readonly onlineDoctor = injectOnlineDoctor();
  private readonly store = inject(Store);

  protected readonly texts = injectTexts();
  protected readonly providers = PROVIDERS;
  protected readonly provider = signal(
    PROVIDERS.find(({ id }) => id === inject(ActivatedRoute).snapshot.params['provider'])?.id,
  );
  protected readonly offer = computed(() => {
    const { bullets: conditions, url } = this.texts().skinCheck.derma2go;
    const offers = { onlinedoctor: this.onlineDoctor(), derma2go: { conditions, url } };
    const provider = this.provider();
    return provider && offers[provider];
  });

  /** The address follows, so that the choice is still there for who comes back to it. */
  protected choose(provider: SkinCheckProvider): void {
    this.provider.set(provider);
    this.location.replaceState(`/skin-check/overview/${provider}`, '', this.location.getState());
  }

  protected start(url: string): void {
    this.store.dispatch(openRozaDoror({ url }));
  }
}
