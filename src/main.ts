import { platformBrowser } from '@angular/platform-browser';
import { AppModule } from '@vylo/app.module';
import { logger } from '@vylo/core/logger/logger';
import { startTracingSpan } from '@vylo/core/logger/tracing-spans';

const span = startTracingSpan({ name: 'bootstrap', op: 'ui.angular.bootstrap', forceTransaction: true });
platformBrowser()
  .bootstrapModule(AppModule)
  .catch((error: unknown) => logger.error('AppModule bootstrap failed', error))
  .finally(() => span.end());
