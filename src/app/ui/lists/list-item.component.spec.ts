import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, RouterLink } from '@angular/router';
import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';
import { setUpApp } from '../../../testing/app';
import { ListItemComponent } from './list-item.component';

@Component({
  imports: [ListItemComponent, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <vylo-list-item routerLink="/doctor" label="Dr. Muster" trackingLabel="doctor_name" />
    <vylo-list-item label="Search" />
    <vylo-list-item note="<b>today</b>" />
  `,
})
class HostComponent {}

describe('list row', () => {
  it('is one stop for the keyboard, follows the link around it and keeps names out of the analytics', async () => {
    setUpApp();
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
    const labels: string[] = [];
    const listen = (event: Event) => labels.push((event as CustomEvent<UiTrackingEvent>).detail.schema.label);
    document.addEventListener(TRACKING_EVENT, listen);
    onTestFinished(() => document.removeEventListener(TRACKING_EVENT, listen));
    const fixture = TestBed.createComponent(HostComponent);
    await fixture.whenStable();

    const element = fixture.nativeElement as HTMLElement;
    expect(element.querySelectorAll('[tabindex="0"]')).toHaveLength(0);
    element.querySelectorAll('button').forEach((button) => button.click());
    expect(navigate).toHaveBeenCalledOnce();
    expect(labels).toEqual(['doctor_name', 'Search', 'today']);
  });
});
