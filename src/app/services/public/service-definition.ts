import type { Params } from '@angular/router';
import type { Translations } from '@vylo/core/texts/translations';
import type { IconName } from '../../../generated/icon-name';
import type { AccessCheck } from './access-check';
import type { ServiceRule } from './service-rules';

/** The names by which the server's layout speaks of services that have a title. */
export type LayoutKey = keyof Translations['services'];

export interface ServiceRules {
  /** What users must have done before, in the order in which they are asked. */
  accessChecks?: readonly AccessCheck[];
  /** For everybody when absent. */
  isActive?: ServiceRule;
}

interface ServiceBase extends ServiceRules {
  /** The name by which the server's layout switches the service on. */
  layoutKey: string;
  startUrl?: string;
  icon?: IconName;
  /** Parents can use it for their children. */
  isFamilyCare?: boolean;
  /** Before the id of one doctor, one remedy and so on. "Recently used" leads back to these pages. */
  detailUrl?: string;
  /** Come along from the teaser on home. */
  teaserParams?: Params;
  /** Parts of the service with rules of their own, written "Dossier.upload". They inherit no access check. */
  parts?: Readonly<Record<string, ServiceRules>>;
}

/** One that tiles, rows and cards may offer. Its title stands in `services/texts.json`, under the layout key. */
export interface ShownService extends ServiceBase {
  layoutKey: LayoutKey;
  startUrl: string;
  icon: IconName;
  isNeverShown?: undefined;
}

/** One that people meet on their way, such as a booking at a doctor's. */
interface HiddenService extends ServiceBase {
  /** The compiler asks for it, too, where a service that people should see has no title in the texts yet. */
  isNeverShown: true;
}

export type ServiceDefinition = ShownService | HiddenService;
