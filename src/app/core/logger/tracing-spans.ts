import type { Span } from '@sentry/angular';
import { toErrorReports } from './error-reports';
import type { ReportingClient } from './reporting-client';

/** How a step ended. */
export const SpanStatus = {
  OK: 'ok',
  UNKNOWN_ERROR: 'unknown_error',
  CANCELLED: 'cancelled',
  DEADLINE_EXCEEDED: 'deadline_exceeded',
  INTERNAL_ERROR: 'internal_error',
  FAILED_PRECONDITION: 'failed_precondition',
} as const;
export type SpanStatus = (typeof SpanStatus)[keyof typeof SpanStatus];

export interface TracingSpanOptions {
  name: string;
  op: string;
  /** A measurement of its own. */
  forceTransaction?: boolean;
  /** Only counts as a step of a measurement that is under way. */
  onlyIfParent?: boolean;
}

export interface TracingSpan {
  setStatus(status: SpanStatus): TracingSpan;
  end(): void;
}

interface Measurement {
  name: string;
  op: string;
  startTime: number;
  endTime?: number;
  status: SpanStatus;
  steps: Measurement[];
}

/** The newest last. */
let underWay: Measurement[] = [];

/** Measures a step. It is reported when it has ended, so that nobody waits for the client of the reports. */
export function startTracingSpan(options: TracingSpanOptions): TracingSpan {
  const { name, op, forceTransaction, onlyIfParent } = options;
  const measurement: Measurement = { name, op, startTime: Date.now(), status: SpanStatus.OK, steps: [] };
  const parent = forceTransaction ? undefined : underWay.at(-1);
  if (parent) parent.steps.push(measurement);
  else if (!onlyIfParent) underWay.push(measurement);

  const span: TracingSpan = {
    setStatus(status) {
      measurement.status = status;
      return span;
    },
    end() {
      measurement.endTime = Date.now();
      if (underWay.includes(measurement)) toErrorReports((client) => report(client, measurement));
      underWay = underWay.filter((other) => other !== measurement);
    },
  };
  return span;
}

/** Measures one step of whatever is measured at the moment, such as the start of the app. */
export async function traced<Result>(name: string, step: () => Promise<Result>): Promise<Result> {
  const span = startTracingSpan({ name, op: 'function', onlyIfParent: true });
  try {
    return await step();
  } finally {
    span.end();
  }
}

function report(client: ReportingClient, measurement: Measurement, parentSpan?: Span): void {
  const { name, op, startTime, endTime, status, steps } = measurement;
  const span = client.startInactiveSpan({ name, op, startTime, parentSpan, forceTransaction: !parentSpan });
  steps.filter((step) => step.endTime).forEach((step) => report(client, step, span));
  span.setStatus(status === SpanStatus.OK ? { code: 1 } : { code: 2, message: status });
  span.end(endTime);
}
