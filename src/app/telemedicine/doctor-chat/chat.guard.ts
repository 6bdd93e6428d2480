import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectCreateAbiUser } from '../public/doctor-chat.store';

/** The partner learns the insurance card's number: no link may open the chat, only a tap after the consent. */
export const chatGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectCreateAbiUser)().success ||
  inject(Router).createUrlTree(['/doctor-chat/start']);
