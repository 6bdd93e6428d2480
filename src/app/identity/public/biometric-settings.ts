export interface BiometricSettings {
  enabled: boolean;
  doNotAskAgain: boolean;
}
