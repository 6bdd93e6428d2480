import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { setUpApp } from '../../../testing/app';
import { keepTranslationsCurrent } from './translated-page';

@Component({
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p>
      Um {{ time() }}
      @if (isMoved()) {
        statt um 10:00
      }
      <b [textContent]="town()"></b> {{ place() }}
    </p>
  `,
})
class AppointmentComponent {
  readonly time = signal('10:00');
  readonly isMoved = signal(false);
  readonly town = signal('in Bern,');
  readonly place = signal('Marktgasse 3');
}

const translated = ({ data }: Text) => data.toUpperCase();

/** As browsers do it to a paragraph. */
const TRANSLATORS: Record<string, (paragraph: Element) => void> = {
  Chrome: ({ childNodes }) => {
    for (const node of [...childNodes]) {
      if (!(node instanceof Text)) continue;
      const font = document.createElement('font');
      font.textContent = translated(node);
      node.replaceWith(font);
    }
  },
  Safari: (paragraph) => {
    const nodes = [...paragraph.childNodes];
    for (const node of nodes) node.remove();
    for (const node of nodes) {
      if (node instanceof Text) paragraph.append(translated(node));
      if (!(node instanceof Element)) continue;
      paragraph.append(node);
      for (const text of node.childNodes) text.replaceWith(translated(text as Text));
    }
  },
};

it.each(Object.entries(TRANSLATORS))(
  'shows what changes on a page that %s translates',
  async (_, translate) => {
    setUpApp([]);
    TestBed.runInInjectionContext(keepTranslationsCurrent);
    const fixture = TestBed.createComponent(AppointmentComponent);
    const { isMoved, place, time, town } = fixture.componentInstance;
    const paragraph = (fixture.nativeElement as HTMLElement).querySelector('p') as HTMLElement;
    const shown = async () => {
      await fixture.whenStable();
      const text = paragraph.textContent.replace(/\s+/g, ' ').trim();
      translate(paragraph);
      await Promise.resolve();
      return text;
    };
    expect(await shown()).toBe('Um 10:00 in Bern, Marktgasse 3');
    expect(paragraph.textContent).toContain('MARKTGASSE');
    time.set('16:45');
    expect(await shown()).toBe('Um 16:45 in Bern, Marktgasse 3');
    isMoved.set(true);
    expect(await shown()).toBe('Um 16:45 statt um 10:00 in Bern, Marktgasse 3');
    isMoved.set(false);
    town.set('in Biel,');
    await shown();
    place.set('Bahnhofplatz 1');
    expect(await shown()).toBe('Um 16:45 in Biel, Bahnhofplatz 1');
  },
);
