import { AccessCheckEffects } from './session/access-check.effects';
import { BarcodeEffects } from './device/barcode.effects';
import { DeviceEffects } from './device/device.effects';
import { FilesEffects } from './device/files.effects';
import { LanguageEffects } from './language/language.effects';
import { LookEffects } from './look.effects';
import { OtherTabsEffects } from './session/other-tabs.effects';
import { OutboundLinkEffects } from './navigation/outbound-link.effects';
import { ResetEffects } from './session/reset.effects';
import { AppStatusEffects } from './status/app-status.effects';
import { StatusModalEffects } from './status/status-modal.effects';
import { TranslationEffects } from './language/translation.effects';
import { UserContextEffects } from './session/user-context.effects';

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
