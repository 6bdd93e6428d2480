import type { NavigationExtras, Params } from '@angular/router';
import type { AnimationOptions, NavigationOptions } from '@ionic/angular/nav-controller';
import type { LoadingOptions } from '@ionic/core/components';
import { type ActionCreator, createAction, props } from '@ngrx/store';
import type { FeatureToggle } from '@vylo/core/content/feature-toggle';
import type { RemoteAppVersion, RichText } from '@vylo/core/content/content.types';
import type { ToastDuration } from '@vylo/core/modals/toast-duration';
import type { Translations } from '@vylo/core/texts/translations';
import type { CachedStartState } from './cached-start-state';
import type { RedirectEntry, RedirectKey, RedirectRoute } from './redirects';

/** The words that every area speaks: life cycle, navigation, messages, commands to the phone. */

// Life cycle
export const appCacheLoaded = createAction('[App] Cache Loaded', props<CachedStartState>());
/** The root view stands, and the link that opened the app has been read. */
export const launchHandled = createAction('[App] Launch Handled');
export const allStoresReady = createAction('[App] All Stores Ready');
export const appReady = createAction('[App] Ready');
export const appResumedBeforeUnlock = createAction('[App] Resumed Before Unlock');
export const appResumed = createAction('[App] Resumed');
export const appPaused = createAction('[App] Paused');
export const resetApp = createAction(
  '[App] Reset',
  props<{ isFullReset: boolean; forwardTo?: RedirectRoute }>(),
);
export const onboardingNotCompleted = createAction('[App] Onboarding Not Completed');

// Navigation
interface Target {
  path: (string | number)[];
  query?: Params;
  extras?: NavigationExtras;
  /** Never shows a page again that lies below: it would say what became of something else. */
  anew?: true;
}
export const go = createAction('[Navigation] Go', props<Target>());
export const goAsRoot = createAction(
  '[Navigation] Go As Root',
  props<{ path: (string | number)[]; options?: NavigationOptions }>(),
);
export const goWithoutAnimation = createAction('[Navigation] Go Without Animation', props<Target>());
export const back = createAction(
  '[Navigation] Back',
  (payload: { options?: AnimationOptions } = {}) => payload,
);
export const backAnimated = createAction('[Navigation] Back Animated', props<Target>());
export const forwardAnimated = createAction('[Navigation] Forward Animated', props<Target>());

// Flows that wait for onboarding or login
export const addToRedirectList = createAction(
  '[Redirects] Add',
  props<{ routes: RedirectEntry[]; start?: boolean }>(),
);
export const forwardAfterOnboardingOrLogin = createAction(
  '[Redirects] Forward After Onboarding Or Login',
  props<{ key: RedirectKey; route: RedirectRoute; start?: boolean }>(),
);
export const loginGivenUp = createAction('[Redirects] Login Given Up');
export const goHomeOrToPendingRedirects = createAction('[Redirects] Go Home Or To Pending Redirects');
export const handleDeepLink = createAction(
  '[Redirects] Handle Deep Link',
  // Who hears of it later still knows when it came.
  (link: { url: string; parameters: Record<string, string> }) => ({ ...link, cameAt: Date.now() }),
);
/** Who handed a file over from another app may be somebody else than who logs in. */
export const sharedFileForgotten = createAction('[Redirects] Shared File Forgotten');

// Texts and feature toggles
export const loadTranslation = createAction('[Translations] Load', props<{ lang: string }>());
export const loadTranslationSuccess = createAction(
  '[Translations API] Loaded',
  props<{ translations: Translations }>(),
);
export const loadTranslationFailed = createAction('[Translations API] Load Failed');
export const loadFeatureToggleSuccess = createAction(
  '[Feature Toggles API] Loaded',
  props<{ featureToggle: FeatureToggle }>(),
);
export const loadFeatureToggleFailed = createAction('[Feature Toggles API] Load Failed');
export const applyFeatureToggledTranslations = createAction('[Translations] Apply Feature Toggles');

// State of the app as the maker declares it
export const loadRemoteAppVersionSuccess = createAction(
  '[App Status API] Loaded',
  props<{ remoteAppVersion: RemoteAppVersion }>(),
);
export const loadRemoteAppVersionFailed = createAction('[App Status API] Load Failed');
export const openForceUpdateModal = createAction(
  '[App Status] Open Force Update Modal',
  props<{ minVersionMessage: RichText }>(),
);
export const openAppDisabledModal = createAction(
  '[App Status] Open App Disabled Modal',
  props<{ disabledMessage: RichText }>(),
);
export const closeAppDisabledModal = createAction('[App Status] Close App Disabled Modal');
export const openUpdateModal = createAction(
  '[App Status] Open Update Modal',
  props<{ infoVersionMessage: RichText }>(),
);
export const closeUpdateModal = createAction('[App Status] Close Update Modal');
export const openUpdateWebViewModal = createAction('[App Status] Open Update Web View Modal');

// Ways out of the app
export const inAppBrowserOpen = createAction(
  '[Links] In-App Browser Open',
  props<{ url: string; obfuscateUrl?: boolean }>(),
);
export const openRozaDoror = createAction('[Links] Open Roza Doror', props<{ url: string }>());
export const openMapsApp = createAction('[Links] Open Maps App', props<{ address: string }>());
export const openExternalAppOrStore = {
  openMyTessan: createAction('[External App] Open My Tessan'),
  openDuromel: createAction('[External App] Open Duromel'),
};
export const openExternalDynamicLink = {
  openCorisal: createAction('[External Link] Open Corisal'),
  openCorisalQuestions: createAction('[External Link] Open Corisal Questions'),
};
export const strideoResendEmailActionLinkClicked = createAction('[Links] Strideo Resend Email Clicked');

// Barcodes
export type BarcodeFoundCreator = ActionCreator<
  string,
  (payload: { barcode: string }) => { type: string; barcode: string }
>;
export const scanBarcode = createAction('[Barcode] Scan', props<{ successAction: BarcodeFoundCreator }>());
export const scanBarcodePermissionRequestGranted = createAction(
  '[Barcode] Permission Granted',
  props<{ successAction: BarcodeFoundCreator }>(),
);
export const scanBarcodePermissionRequestDeclined = createAction('[Barcode] Permission Declined');
export const scanBarcodePermissionRequestFailed = createAction('[Barcode] Permission Request Failed');
export const scanBarcodeIfGranted = createAction(
  '[Barcode] Scan If Granted',
  props<{ successAction: BarcodeFoundCreator }>(),
);
export const scanBarcodeCancel = createAction('[Barcode] Cancel');
export const scanBarcodeFailed = createAction('[Barcode] Failed');

// Commands to the phone, and messages
export const openLoadingSpinnerOverlay = createAction(
  '[Overlay] Open Loading Spinner',
  props<{ options: LoadingOptions }>(),
);
export const closeLoadingSpinnerOverlay = createAction('[Overlay] Close Loading Spinner');
export const setConnectionStatusOnline = createAction('[Connection] Online');
export const setConnectionStatusOffline = createAction('[Connection] Offline');
export const showExitToast = createAction('[Back Button] Show Exit Toast');
export const exitApp = createAction('[Back Button] Exit App');
export const notifySuccess = createAction(
  '[Message] Success',
  props<{ message: string; duration?: ToastDuration }>(),
);
export const notifyError = createAction(
  '[Message] Error',
  props<{ message: string; duration?: ToastDuration }>(),
);
export const closeKeyboard = createAction('[Keyboard] Close');
export const clearCachedDocumentsSuccess = createAction('[Files] Cached Documents Cleared');
export const clearCachedDocumentsFailed = createAction('[Files] Clear Cached Documents Failed');
export const createVyloFilesDirectorySuccess = createAction('[Files] Directory Created');
export const createVyloFilesDirectoryFailed = createAction('[Files] Create Directory Failed');
export const updateLockscreenStatus = createAction(
  '[Device] Update Lockscreen Status',
  props<{ status: boolean }>(),
);
