import { provideZonelessChangeDetection } from '@angular/core';

/** What every test module starts with. */
export default [provideZonelessChangeDetection()];
