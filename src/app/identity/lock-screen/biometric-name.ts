import { BiometryType } from '@vylo/core/device/native-biometrics.service';

const NAMES: Record<BiometryType, string> = {
  [BiometryType.NONE]: 'None',
  [BiometryType.TOUCH_ID]: 'Touch ID',
  [BiometryType.FACE_ID]: 'Face ID',
  [BiometryType.FINGERPRINT]: 'Fingerprint',
  [BiometryType.FACE_AUTHENTICATION]: 'Face authentication',
  [BiometryType.IRIS_AUTHENTICATION]: 'Iris authentication',
  [BiometryType.MULTIPLE]: 'Biometrics',
  [BiometryType.DEVICE_CREDENTIAL]: 'None',
};

/** As the phone's maker calls it, in every language. */
export const getBiometricName = (type: BiometryType): string => NAMES[type] ?? NAMES[BiometryType.NONE];
