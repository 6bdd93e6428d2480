import { CustomError } from './custom-error';
import { errorDetails } from './error-details';
import type { Breadcrumb, Logger } from './logger.type';
import type { ReportingClient } from './reporting-client';

type Level = 'info' | 'warning' | 'error';

/** The top of each stack is this file; below it comes the line that logged. */
const OWN_STACK_FRAMES = 3;

/** Sends what is logged to the error reports. */
export class ReportingLogger implements Logger {
  private reportingDisabled = false;

  constructor(private readonly send: (report: (client: ReportingClient) => void) => void) {}

  debug(): void {
    // Only for the console.
  }

  info(message: string, data?: unknown): void {
    this.capture('info', message, data);
  }

  warn(message: string, data?: unknown): void {
    this.capture('warning', message, data);
  }

  error(message: string, error?: unknown, { handled } = { handled: true }): void {
    if (handled) this.capture('error', message, error);
    else this.captureUnhandled(error);
  }

  addBreadcrumb(breadcrumb: Breadcrumb): void {
    this.send((client) => client.addBreadcrumb(breadcrumb));
  }

  setUser(profile: { userId?: string | null } | null | undefined, trackingUserId: string | undefined): void {
    const id = profile?.userId;
    this.send((client) => client.setUser({ ...(id && { id }), snowPlowId: trackingUserId }));
  }

  setContext(name: string, context: Record<string, unknown>): void {
    this.send((client) => client.setContext(name, context));
  }

  setReportingDisabled(disabled: boolean): void {
    this.reportingDisabled = disabled;
  }

  private capture(level: Level, message: string, data: unknown): void {
    if (this.reportingDisabled) return;
    if (data === undefined && level !== 'error') {
      this.send((client) => client.captureMessage(message, level));
      return;
    }
    const { error, extra } = errorDetails(data);
    const isReadable = error instanceof Error || typeof error === 'string';
    const report = titled(message, error);
    const captureContext = { level, extra: isReadable ? extra : { ...extra, attachment: error } };
    this.send((client) => client.captureException(report, { captureContext }));
  }

  private captureUnhandled(thrown: unknown): void {
    if (this.reportingDisabled) return;
    const { error, extra } = errorDetails(thrown);
    this.send((client) =>
      client.captureException(error, {
        mechanism: { type: 'generic', handled: false },
        captureContext: { level: 'error', extra },
      }),
    );
  }
}

function titled(title: string, error: unknown): CustomError {
  const report =
    error instanceof Error
      ? new CustomError(error.message, { cause: error })
      : new CustomError(typeof error === 'string' ? error : "See 'Additional Data' for more details");
  const lines = report.stack?.split('\n') ?? [];
  // Chrome puts the message above the frames, Safari does not.
  const firstFrame = Math.max(
    0,
    lines.findIndex((line) => line.startsWith('    at ')),
  );
  lines.splice(firstFrame, OWN_STACK_FRAMES);
  report.stack = lines.join('\n');
  report.name = title;
  return report;
}
