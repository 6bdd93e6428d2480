import { AccessCheckEffects } from './access-check.effects';
import { BarcodeEffects } from './barcode.effects';
import { DeviceEffects } from './device.effects';
import { FilesEffects } from './files.effects';
import { LanguageEffects } from './language.effects';
import { LookEffects } from './look.effects';
import { OtherTabsEffects } from './other-tabs.effects';
import { OutboundLinkEffects } from './outbound-link.effects';
import { ResetEffects } from './reset.effects';
import { AppStatusEffects } from './status/app-status.effects';
import { StatusModalEffects } from './status/status-modal.effects';
import { TranslationEffects } from './translation.effects';
import { UserContextEffects } from './user-context.effects';

/** What the app does of itself, whatever the screen. Features bring their own effects. */
export const rootEffects = [
  AccessCheckEffects,
  AppStatusEffects,
  BarcodeEffects,
  DeviceEffects,
  FilesEffects,
  LanguageEffects,
  LookEffects,
  OtherTabsEffects,
  OutboundLinkEffects,
  ResetEffects,
  StatusModalEffects,
  TranslationEffects,
  UserContextEffects,
];
