/** The phone projects and the app agree: about plugins, and about all that has to stand in both. */
import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { mkdirSync, readFileSync, readdirSync } from 'node:fs';
import { test } from 'node:test';
import { getSupportedBrowsers } from '@angular/build/private';
import capacitor from '../capacitor.config.ts';
import { environment as local } from '../src/app/core/settings/environment.ts';
import { LANGUAGES } from '../src/app/core/texts/language.ts';
import { getCobranding } from '../src/app/profile/public/insurer-lookup.ts';
import { insurersById } from '../src/app/profile/public/insurer-registry.ts';
import { DuromelAppLinks, MyTessanAppLinks } from '../src/app/root/navigation/partner-links.ts';
import { newerNode } from './newer-node.mjs';

Object.assign(globalThis, { VYLO_KEYS: {} });
const { environment: production } = await import('../src/app/core/settings/environment.production.ts');

const read = (path: string) => readFileSync(path, 'utf8');
const all = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, found = '']) => found);
const unique = (values: Iterable<string>) => [...new Set(values)].sort();

const manifest = read('android/app/src/main/AndroidManifest.xml');
const gradle = read('android/app/build.gradle');
const plist = read('ios/App/App/Info.plist');
const xcode = read('ios/App/App.xcodeproj/project.pbxproj');
const partnerApps = [MyTessanAppLinks, DuromelAppLinks];

test('both have the plugins of package.json', () => {
  const files = [
    'android/app/capacitor.build.gradle',
    'android/capacitor.settings.gradle',
    'ios/App/Podfile',
  ];
  const before = files.map(read);
  // The command writes there, and would look for a web build where they are missing.
  for (const folder of ['android/app/src/main/assets/public', 'ios/App/App/public'])
    mkdirSync(folder, { recursive: true });
  // On a Mac the iOS project would ask for CocoaPods.
  const platforms = process.platform === 'darwin' ? ['android'] : [];
  const { status, stdout, stderr } = spawnSync(
    newerNode,
    ['node_modules/@capacitor/cli/bin/capacitor', 'update', ...platforms],
    { encoding: 'utf8' },
  );
  assert.equal(status, 0, stdout + stderr);
  assert.deepEqual(files.map(read), before, 'They were out of date and are written anew: commit them.');
});

test('both have the version of package.json', () => {
  const { version } = JSON.parse(read('package.json')) as { version: string };
  assert.deepEqual(unique(all(xcode, /MARKETING_VERSION = (.+);/g)), [version]);
  assert.match(gradle, /versionName appVersion/);
});

test('the login finds back to the app', () => {
  const ids = [local, production].map(({ auth0 }) => auth0.nativeRedirectUri.split(':')[0] ?? '');
  const id = capacitor.appId ?? '';
  assert.deepEqual([...ids, production.links.urlScheme], [id, id, id]);
  // A build for trying out comes back from the same login.
  assert.deepEqual(all(gradle, /applicationId\w* ["'](.+)["']/g), [id]);
  assert.deepEqual(all(xcode, /PRODUCT_BUNDLE_IDENTIFIER = (.+);/g), [id, id]);
  assert.match(manifest, /android:scheme="\$\{applicationId\}"/);
  assert.match(plist, /<key>CFBundleURLSchemes<\/key>\s*<array>\s*<string>\$\(PRODUCT_BUNDLE_IDENTIFIER\)</);
});

test('links to the app host open the app, and no others', () => {
  const { appHost } = production.links;
  assert.deepEqual(all(manifest, /android:host="(.+)"/g), [appHost]);
  assert.deepEqual(all(read('ios/App/App/App.entitlements'), /<string>(.+)</g), [`applinks:${appHost}`]);
});

test('partner apps are found', () => {
  const [schemes = ''] = all(plist, /<key>LSApplicationQueriesSchemes<\/key>\s*<array>(.+?)<\/array>/gs);
  assert.deepEqual(
    all(manifest, /<package android:name="(.+)"/g),
    partnerApps.map((app) => app.ANDROID_APP_URL),
  );
  assert.deepEqual(
    all(schemes, /<string>(.+)</g).map((scheme) => `${scheme}://`),
    partnerApps.map((app) => app.IOS_APP_URL),
  );
});

test('each partner insurer has its app icon', () => {
  const partners = [...insurersById.keys()].flatMap((id) => getCobranding(id)?.id ?? []);
  const icons = unique(partners.map((partner) => `icon-${partner}`));
  const pictures = readdirSync('ios/App/App/Assets.xcassets').flatMap((name) =>
    all(name, /^(icon-.+)\.appiconset$/g),
  );
  assert.deepEqual(pictures.sort(), icons);
  for (const names of all(xcode, /ALTERNATE_APPICON_NAMES = "(.+)"/g))
    assert.deepEqual(names.split(' ').sort(), icons);
});

test('no iPhone gets the app that cannot read it', () => {
  const browsers = getSupportedBrowsers('.', console).flatMap((name) => all(name, /^ios_saf ([\d.]+)/g));
  const oldest = String(Math.min(...browsers.map(Number)));
  assert.deepEqual(unique(all(xcode, /IPHONEOS_DEPLOYMENT_TARGET = (.+);/g)), [oldest]);
  assert.deepEqual(all(read('ios/App/Podfile'), /platform :ios, '(.+)'/g), [oldest]);
});

test('an iPhone asks for permissions in the languages of the app', () => {
  const [regions = ''] = all(xcode, /knownRegions = \((.+?)\)/gs);
  assert.deepEqual(unique(all(regions, /(\w+),/g)), unique(['Base', ...LANGUAGES]));
  const purposes = unique(all(plist, /<key>(NS\w+UsageDescription)</g));
  for (const language of LANGUAGES) {
    const texts = read(`ios/App/App/${language}.lproj/InfoPlist.strings`);
    assert.deepEqual(unique(all(texts, /^"(\w+)" = ".+";$/gm)), purposes, language);
  }
});
