import { platformBrowser } from '@angular/platform-browser';
import { AppModule } from '@vylo/app.module';
import { logger } from '@vylo/core/logger/logger';

platformBrowser()
  .bootstrapModule(AppModule)
  .catch((error: unknown) => logger.error('AppModule bootstrap failed', error));
