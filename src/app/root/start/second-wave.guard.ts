import { inject } from '@angular/core';
import type { CanActivateChildFn } from '@angular/router';
import { WaitingService } from '@vylo/core/modals/waiting.service';
import { from } from 'rxjs';
import { SecondWaveService } from './second-wave.service';

/** What the app may open on, and the emergency numbers. They get along with the slices that are there from the start. */
const FIRST_SCREENS = ['/onboarding/hello', '/auth/login', '/page/home', '/sos'];

/** Every other page finds all slices in their place. */
export const secondWaveGuard: CanActivateChildFn = (_route, { url }) => {
  const [path = ''] = url.split('?');
  return FIRST_SCREENS.includes(path) || inject(WaitingService).until(from(inject(SecondWaveService).load()));
};
