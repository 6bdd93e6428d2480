import { environment } from '@vylo/core/settings/environment';
import { ConsoleLogger } from './console-logger';
import type { Logger } from './logger.type';

export const logger: Logger = new ConsoleLogger(environment.name);
