import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonContent } from '@ionic/angular/ion-content';
import { IonTitle } from '@ionic/angular/ion-title';
import { setUpApp } from '../../../testing/app';
import { CollapseTitleDirective } from './collapse-title.directive';

@Component({
  imports: [CollapseTitleDirective, IonContent, IonTitle],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <ion-title vyloCollapseTitle [title]="title()" [hide]="isHidden()" [ionContent]="content">
      {{ title() }}
    </ion-title>
    <ion-content #content><div class="flex-layout"></div></ion-content>
  `,
})
class HostComponent {
  readonly title = signal<string | undefined>(undefined);
  readonly isHidden = signal(false);
}

async function setUp() {
  setUpApp();
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  const shownParts = () =>
    [...(element.querySelector('ion-title')?.classList ?? [])].filter((name) => name.startsWith('show'));
  const scrollTo = async (scrollTop: number) => {
    element
      .querySelector('ion-content')
      ?.dispatchEvent(new CustomEvent('ionScroll', { detail: { scrollTop } }));
    await fixture.whenStable();
    return shownParts();
  };
  return { fixture, element, scrollTo, shownParts };
}

describe('collapsing title', () => {
  it('moves into the toolbar as the page scrolls', async () => {
    const { scrollTo } = await setUp();
    expect(await scrollTo(8)).toEqual([]);
    expect(await scrollTo(10)).toEqual(['show-collapsed-border']);
    expect(await scrollTo(21)).toEqual(['show-collapsed-border', 'show-collapsed-title']);
    expect(await scrollTo(0)).toEqual([]);
  });

  it('takes its line along when the page goes on without a title', async () => {
    const { fixture, scrollTo, shownParts } = await setUp();
    await scrollTo(10);
    fixture.componentInstance.isHidden.set(true);
    await fixture.whenStable();
    expect(shownParts()).toEqual([]);
  });

  it('takes a title that comes later from the backend as mere words', async () => {
    const { fixture, element } = await setUp();
    fixture.componentInstance.title.set('<img src="x" onerror="steal()">');
    await fixture.whenStable();
    const heading = element.querySelector('.flex-layout > h1');
    expect(heading?.children.length).toBe(0);
    expect(heading?.textContent).toContain('steal');
  });
});
