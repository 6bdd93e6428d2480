import { Injectable, inject } from '@angular/core';
import { isReachable } from '../request/is-reachable';
import { injectTexts } from '../texts/texts';
import { NotifyService } from './notify.service';

const ADDRESS = /https?:\S+/;

/** As Chrome, Firefox and Safari call it. */
export const isMissingFile = (error: unknown): boolean => /import(ed|ing a) module/i.test(String(error));

/** Fetches a class that comes with a file of its own. */
@Injectable({ providedIn: 'root' })
export class LazyFilesService {
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();
  private readonly rescued = new Map<string, unknown>();

  /** Chrome never asks again for a file that it once failed to get, unless it stands at another address. */
  async load<T>(load: () => Promise<T>): Promise<T> {
    try {
      return await load();
    } catch (error) {
      const address = addressIn(error);
      if (!address) throw error;
      if (!this.rescued.has(address)) {
        const file = (await import(/* @vite-ignore */ `${address}?again=${Date.now()}`)) as object;
        this.rescued.set(address, Object.values(file).find(isClass));
      }
      return this.rescued.get(address) as T;
    }
  }

  /** Who is online and still lacks a file has a page that is older than the last release. */
  async tell(error: unknown): Promise<void> {
    const { actionFailed, reloadPage } = this.texts().common.error;
    const isOnline = await isReachable(addressIn(error) ?? '');
    await this.notify.notifyError(isOnline ? reloadPage : actionFailed);
  }
}

const addressIn = (error: unknown): string | undefined => ADDRESS.exec(String(error))?.[0];

const isClass = (value: unknown): boolean => typeof value === 'function' && 'prototype' in value;
