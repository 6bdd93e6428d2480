import { platformBrowser } from '@angular/platform-browser';
import { AppModule } from '@vylo/app.module';
import { logger } from '@vylo/core/logger/logger';
import { startTracingSpan } from '@vylo/core/logger/tracing-spans';

// It comes while the program starts.
void document.fonts.load('1rem "Inter Variable"');

const span = startTracingSpan({ name: 'bootstrap', op: 'ui.angular.bootstrap', forceTransaction: true });
platformBrowser()
  .bootstrapModule(AppModule)
  .catch((error: unknown) => logger.error('AppModule bootstrap failed', error))
  .finally(() => span.end());
