import { type ErrorHandler, Injectable } from '@angular/core';
import { logger } from './logger';

@Injectable()
export class GlobalErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    logger.error('An unexpected error occurred', error, { handled: false });
  }
}
