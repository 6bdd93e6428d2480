export interface BiometricSettings {
  enabled: boolean;
  doNotAskAgain: boolean;
}

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    biometrics: BiometricSettings | null;
  }
}
