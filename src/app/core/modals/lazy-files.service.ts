import { Injectable, Injector, inject } from '@angular/core';
import { isReachable } from '../request/is-reachable';
import { injectTexts } from '../texts/texts';
import { NotifyService } from './notify.service';

const ADDRESS = /https?:\S+/;

/** As Chrome, Firefox and Safari call it. */
export const isMissingFile = (error: unknown): boolean => /import(ed|ing a) module/i.test(String(error));

/**
 * Fetches what comes with a file of its own. Chrome never asks again for a file that it once failed to get, unless it
 * stands at another address.
 */
@Injectable({ providedIn: 'root' })
export class LazyFilesService {
  private readonly injector = inject(Injector);
  private readonly texts = injectTexts();
  private readonly rescued = new Map<string, object>();

  /** The class in a file. */
  async load<T>(load: () => Promise<T>): Promise<T> {
    try {
      return await load();
    } catch (error) {
      return Object.values(await this.fetchAgain(error)).find(isClass) as T;
    }
  }

  /** All that a file holds. Callers say what failed; that only a new page helps is said here. */
  async loadAll<File extends object>(load: () => Promise<File>): Promise<File> {
    try {
      return await load().catch(async (error: unknown) => (await this.fetchAgain(error)) as File);
    } catch (error) {
      void this.tellIfGone(error);
      throw error;
    }
  }

  async tell(error: unknown): Promise<void> {
    if (!(await this.tellIfGone(error))) await this.notifyError(this.texts().common.error.actionFailed);
  }

  /** Who is online and still lacks a file has a page that is older than the last release. */
  private async tellIfGone(error: unknown): Promise<boolean> {
    const isGone = await isReachable(addressIn(error) ?? '');
    if (isGone) await this.notifyError(this.texts().common.error.reloadPage);
    return isGone;
  }

  private async fetchAgain(error: unknown): Promise<object> {
    const address = addressIn(error);
    if (!address) throw error;
    const file =
      this.rescued.get(address) ??
      ((await import(/* @vite-ignore */ `${address}?again=${Date.now()}`)) as object);
    this.rescued.set(address, file);
    return file;
  }

  /** The login needs files before anything can show a message. */
  private notifyError(message: string): Promise<void> {
    return this.injector.get(NotifyService).notifyError(message);
  }
}

const addressIn = (error: unknown): string | undefined => ADDRESS.exec(String(error))?.[0];

const isClass = (value: unknown): boolean => typeof value === 'function' && 'prototype' in value;
