import type { Document } from '@contentful/rich-text-types';

export type RichText = Document;

export interface RemoteAppVersion {
  disabled: boolean;
  disabledMessage: RichText;
  minVersion: string;
  minVersionMessage: RichText;
  infoVersion: string;
  infoVersionMessage: RichText;
}
