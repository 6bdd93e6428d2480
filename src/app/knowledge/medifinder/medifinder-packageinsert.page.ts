import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  signal,
} from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { Store } from '@ngrx/store';
import { injectTexts } from '@vylo/core/texts/texts';
import { AccordionComponent } from '@vylo/ui/lists/accordion.component';
import { PageFrameComponent } from '@vylo/ui/page/page-frame.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';
import { LoadingPaneComponent } from '@vylo/ui/loading/loading-pane.component';
import { MedifinderActions } from './medifinder.actions';
import { selectMedicamentDetails } from './medifinder.selectors';

/** The leaflet of a medicine. The address may name the chapter that the user wants to read. */
@Component({
  selector: 'vylo-medifinder-packageinsert',
  imports: [AccordionComponent, HyperlinkPipe, LoadingPaneComponent, PageFrameComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-page-frame largeTitle defaultHref="/" [title]="texts().medifinder.detail.packageInsert">
      <vylo-loading-pane
        skeleton="accordion-closed"
        [requestState]="request() ?? { data: undefined, error: undefined }"
        (retry)="load()"
      >
        <h2>{{ request()?.data?.description }}</h2>
        @for (chapter of chapters(); track $index) {
          @if (chapter.title) {
            <vylo-accordion
              trackingLabel="chapter"
              [id]="'section-' + chapter.code"
              [open]="chapter.code === openSection"
              [title]="chapter.title"
            >
              <div class="rich-text" [innerHTML]="chapter.description | hyperlink"></div>
            </vylo-accordion>
          } @else {
            <div class="rich-text" [innerHTML]="chapter.description | hyperlink"></div>
          }
        }
      </vylo-loading-pane>
    </vylo-page-frame>
  `,
  styles: `
    vylo-accordion {
      scroll-margin-top: 80px;
    }
  `,
})
export class MedifinderPackageinsertPage {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly route = inject(ActivatedRoute).snapshot;
  private readonly store = inject(Store);
  private readonly productNr = Number(this.route.params['id']);
  private readonly hasEntered = signal(false);

  protected readonly texts = injectTexts();
  protected readonly openSection = this.route.queryParams['section'] as unknown;
  protected readonly request = this.store.selectSignal(selectMedicamentDetails(this.productNr));
  protected readonly chapters = computed(() =>
    this.request()?.data?.packageInsert?.filter(({ description }) => description),
  );

  constructor() {
    afterRenderEffect(() => {
      if (this.hasEntered() && this.chapters()) this.scrollToSection();
    });
  }

  ionViewWillEnter(): void {
    if (!this.request()?.data) this.load();
  }

  /** Until then the page is on its way in, and would not scroll. */
  ionViewDidEnter(): void {
    this.hasEntered.set(true);
  }

  protected load(): void {
    this.store.dispatch(MedifinderActions.loadMedicamentDetails({ productNr: this.productNr }));
  }

  private scrollToSection(): void {
    const section = this.element.querySelector(`#${CSS.escape(`section-${String(this.openSection)}`)}`);
    section?.scrollIntoView();
  }
}
