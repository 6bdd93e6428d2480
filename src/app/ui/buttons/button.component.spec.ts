import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { TRACKING_EVENT } from '@vylo/core/tracking/ui-event-tracking';
import { setUpApp } from '../../../testing/app';
import { ButtonComponent } from './button.component';

@Component({
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-button
      buttonText="Weiter"
      buttonRouterLink="/page/home"
      icon="vylo-essential-add"
      [disabled]="disabled()"
      [loading]="loading()"
      [iconOnly]="iconOnly()"
      (buttonClick)="heard.push('button')"
    />
  `,
})
class HostComponent {
  readonly heard: string[] = [];
  readonly disabled = signal(false);
  readonly loading = signal(false);
  readonly iconOnly = signal(false);
}

async function setUp() {
  setUpApp();
  const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  element.addEventListener('click', () => fixture.componentInstance.heard.push('what lies around'));
  const button = element.querySelector('button') as HTMLButtonElement;
  return { fixture, host: fixture.componentInstance, button, navigate };
}

describe('button', () => {
  it('answers a tap once, keeps it from what lies around, reports it and follows its link', async () => {
    const { host, button, navigate } = await setUp();
    const tracked = vi.fn();
    document.addEventListener(TRACKING_EVENT, (event) => tracked((event as CustomEvent).detail.schema), {
      once: true,
    });
    button.click();
    expect(host.heard).toEqual(['button']);
    expect(navigate).toHaveBeenCalledOnce();
    expect(tracked).toHaveBeenCalledWith({
      trigger: 'select',
      label: 'Weiter',
      component: 'button',
      component_event: 'button_click',
    });
  });

  it.each(['disabled', 'loading'] as const)(
    'does nothing while %s, but keys still reach it',
    async (state) => {
      const { fixture, host, button, navigate } = await setUp();
      host[state].set(true);
      await fixture.whenStable();
      button.click();
      expect([button.disabled, button.ariaDisabled]).toEqual([false, 'true']);
      expect(host.heard).toEqual([]);
      expect(navigate).not.toHaveBeenCalled();
    },
  );

  it('keeps its name when it shows only an icon', async () => {
    const { fixture, host, button } = await setUp();
    host.iconOnly.set(true);
    await fixture.whenStable();
    expect(button.textContent.trim()).toBe('');
    expect(button.getAttribute('aria-label')).toBe('Weiter');
  });
});
