import { logger } from '../logger/logger';
import { environment } from '../settings/environment';

/** A gap in the analytics: loud while the app is built, quiet for its users. */
export function logTrackingProblem(message: string, detail?: unknown): void {
  logger[environment.production ? 'warn' : 'error'](message, detail);
}
