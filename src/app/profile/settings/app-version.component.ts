import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { isDev } from '@vylo/core/settings/app-utils';
import { BuildInfo } from '@vylo/core/settings/build-info';
import { environment } from '@vylo/core/settings/environment';
import { go } from '@vylo/core/store/core.actions';
import { from, of } from 'rxjs';

/** Of no use to users, who neither see nor hear it; some taps on it open the tools for testers. */
@Component({
  selector: 'vylo-app-version',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `version<br />{{ version() }}<br />{{ buildName }}`,
  styles: `
    :host {
      display: block;
      font: var(--vylo-text-secondary);
      text-align: center;
    }
  `,
  host: {
    'aria-hidden': 'true',
    '[style.opacity]': 'isDev ? 1 : 0',
    '(click)': 'tap()',
  },
})
export class AppVersionComponent {
  private readonly store = inject(Store);
  private readonly isPhone = inject(PLATFORM) !== 'web';
  /** Another one each day, so that nobody gets there by habit. */
  private readonly tapsNeeded = 5 + (new Date().getDate() % 10);
  private taps = 0;

  protected readonly isDev = isDev();
  protected readonly buildName = environment.name;
  protected readonly version = toSignal(
    this.isPhone ? from(inject(NativeAppService).installedVersion()) : of(BuildInfo.gitCommitHash),
  );

  protected tap(): void {
    if (++this.taps >= this.tapsNeeded) this.store.dispatch(go({ path: ['/debug'] }));
  }
}
