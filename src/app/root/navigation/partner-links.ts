import type { PlatformName } from '@vylo/core/device/platform';

interface PartnerAppLinks {
  IOS_STORE_URL: string;
  /** Opens the installed app. */
  IOS_APP_URL: string;
  ANDROID_STORE_URL: string;
  /** The app's package. */
  ANDROID_APP_URL: string;
}

export const MyTessanAppLinks: PartnerAppLinks = {
  IOS_STORE_URL: 'https://apps.apple.com/ch/app/mytessan/id1500000001',
  IOS_APP_URL: 'mytessan://',
  ANDROID_STORE_URL: 'https://play.google.com/store/apps/details?id=ch.tessan.mytessan',
  ANDROID_APP_URL: 'ch.tessan.mytessan',
};

export const DuromelAppLinks: PartnerAppLinks = {
  IOS_STORE_URL: 'https://apps.apple.com/ch/app/duromel/id1500000002',
  IOS_APP_URL: 'duromel://',
  ANDROID_STORE_URL: 'https://play.google.com/store/apps/details?id=ch.duromel.app',
  ANDROID_APP_URL: 'ch.duromel.app',
};

export function linksFor(
  platform: Exclude<PlatformName, 'web'>,
  links: PartnerAppLinks,
): { appUrl: string; storeUrl: string } {
  return platform === 'ios'
    ? { appUrl: links.IOS_APP_URL, storeUrl: links.IOS_STORE_URL }
    : { appUrl: links.ANDROID_APP_URL, storeUrl: links.ANDROID_STORE_URL };
}

/** The health coach's page for users of this app; its dossier lies below. */
export const HEALTH_COACH_PAGE = 'https://coach.corisal.example/vylo';
