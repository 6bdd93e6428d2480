/* eslint-disable no-console -- the one place that writes to the console */
import type { Logger } from './logger.type';

const nothing = (): void => undefined;

export class ConsoleLogger implements Logger {
  private readonly showDebug: boolean;

  readonly addBreadcrumb = nothing;
  readonly setUser = nothing;
  readonly setContext = nothing;
  readonly setReportingDisabled = nothing;

  constructor(buildName: string) {
    this.showDebug = buildName.includes('local') || buildName.includes('development');
    console.info('Logging to console');
  }

  debug(message: string, ...values: unknown[]): void {
    if (this.showDebug) console.debug(message, ...values);
  }

  info(message: string, data?: unknown): void {
    console.info(...[message, data].filter((value) => value !== undefined));
  }

  warn(message: string, data?: unknown): void {
    console.warn(...[message, data].filter((value) => value !== undefined));
  }

  error(message: string, error?: unknown): void {
    console.error(...[message, error].filter((value) => value !== undefined));
  }
}
