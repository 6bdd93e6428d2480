import { environment } from '@vylo/core/settings/environment';
import { ConsoleLogger } from './console-logger';
import { toErrorReports } from './error-reports';
import type { Logger } from './logger.type';
import { ReportingLogger } from './reporting-logger';

export const logger: Logger = environment.sentryEnabled
  ? new ReportingLogger(toErrorReports)
  : new ConsoleLogger(environment.name);
