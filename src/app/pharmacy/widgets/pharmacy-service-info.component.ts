import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { CardComponent } from '@vylo/ui/cards/card.component';
import { HyperlinkPipe } from '@vylo/ui/rich-text/hyperlink.pipe';

/** What is good to know of a service before somebody goes for it. */
@Component({
  selector: 'vylo-pharmacy-service-info',
  imports: [CardComponent, HyperlinkPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (section of sections(); track section.title) {
      <h2>{{ section.title }}</h2>
      <vylo-card><div class="rich-text" [innerHTML]="section.text | hyperlink"></div></vylo-card>
    }
  `,
  host: { class: 'stack' },
})
export class PharmacyServiceInfoComponent {
  private readonly texts = injectTexts();

  readonly service = input.required<HealthServiceType>();
  /** In the app. Otherwise the user calls the pharmacy. */
  readonly isBookable = input(true);

  protected readonly sections = computed(() => {
    const { services } = this.texts().pharmacy;
    const textOf = (key: string) => textAt(services, `${this.service()}.${key}`);
    return [
      { title: services.infoTitle, text: textOf('infoContent') },
      { title: services.costTitle, text: textOf('costContent') },
      { title: services.whoTitle, text: textOf('whoContent') },
      { title: services.howTitle, text: textOf(this.isBookable() ? 'bookableHowContent' : 'howContent') },
    ].filter(({ text }) => text);
  });
}
