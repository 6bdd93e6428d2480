import { Hono } from 'hono';
import { CITIES } from './cities.ts';

export function home(): Hono {
  return new Hono().get('/cities', (context) => context.json(CITIES));
}
