import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { setUpApp } from '../../../testing/app';
import { BookmarkComponent } from './bookmark.component';
import { CardComponent } from './card.component';

@Component({
  imports: [BookmarkComponent, CardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-card class="silent" title="Nobody listens" />
    <vylo-card
      class="open"
      title="Report"
      subtitle="Dr. Li"
      [disabled]="disabled()"
      (clickCard)="heard.push('card')"
    >
      <vylo-bookmark (toggleFavorite)="heard.push('bookmark')" />
    </vylo-card>
  `,
})
class HostComponent {
  readonly heard: string[] = [];
  readonly disabled = signal(false);
}

async function setUp() {
  setUpApp();
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const find = (selector: string) =>
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>(selector);
  return { fixture, host: fixture.componentInstance, find };
}

describe('card', () => {
  it('looks like a way on only when somebody listens', async () => {
    const { find } = await setUp();
    expect(find('.silent .detail')).toBeNull();
    expect(find('.silent button')).toBeNull();
    expect(find('.open .detail')).not.toBeNull();
    const button = find('.open > button');
    expect(button?.getAttribute('aria-label')).toBe('Report');
    const [subtitleId] = button?.getAttribute('aria-describedby')?.split(' ') ?? [];
    expect(find(`#${subtitleId}`)?.textContent.trim()).toBe('Dr. Li');
  });

  it('takes a tap on its words and on its button once, and leaves what it holds alone', async () => {
    const { host, find } = await setUp();
    find('.open strong')?.click();
    find('.open > button')?.click();
    find('vylo-bookmark button')?.click();
    expect(host.heard).toEqual(['card', 'card', 'bookmark']);
  });

  it('keeps still while disabled', async () => {
    const { fixture, host, find } = await setUp();
    host.disabled.set(true);
    await fixture.whenStable();
    find('.open strong')?.click();
    expect(host.heard).toEqual([]);
  });
});
