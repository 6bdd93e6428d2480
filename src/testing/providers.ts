import { provideZoneChangeDetection } from '@angular/core';

/** What every test module starts with. The store checks that actions come from inside the zone. */
export default [provideZoneChangeDetection()];
