import { TestBed } from '@angular/core/testing';
import { logger } from '@vylo/core/logger/logger';
import { firstValueFrom } from 'rxjs';
import { memoryStorage, setUpApp } from '../../../testing/app';
import { SECURE_STORAGE } from './secure-storage';
import { StorageKey } from './storage-key';
import { StorageService } from './storage.service';

const { USER_DATA, PREVIEW_MODE, LAYOUT, APP_ALREADY_OPENED } = StorageKey;

describe('storage', () => {
  const phone = memoryStorage();
  let storage: StorageService;

  beforeEach(async () => {
    setUpApp([{ provide: SECURE_STORAGE, useValue: phone }]);
    storage = TestBed.inject(StorageService);
    await storage.clear();
  });
  afterEach(() => vi.restoreAllMocks());

  it.each([
    [false, false],
    [true, true],
    [null, null],
    [5, '5'],
    ['toString', 'toString'],
    ['', 0],
  ])('gives a stored %j back as %j, plain and secure', async (value, expected) => {
    await storage.set(PREVIEW_MODE, value);
    await storage.setSecure('secret', value);
    expect(await storage.get(PREVIEW_MODE, 0)).toBe(expected);
    expect(await storage.getSecure('secret')).toBe(value === '' ? '' : expected);
    expect(await storage.get(LAYOUT, 0)).toBe(0);
    expect(await storage.getSecure('missing')).toBeNull();
  });

  it('tells a secret that is missing from one that the phone refuses to read', async () => {
    await storage.setSecureJSON(USER_DATA, { language: 'fr' });
    const read = vi.spyOn(phone, 'get').mockRejectedValueOnce(new Error('locked'));
    expect(await storage.readSecureJSON(USER_DATA)).toEqual({ language: 'fr' });
    expect(await storage.readSecureJSON('missing')).toBeNull();

    read.mockRejectedValue(new Error('locked'));
    await expect(storage.readSecureJSON(USER_DATA)).rejects.toThrow('locked');
    expect(await storage.getSecureJSON(USER_DATA)).toBeNull();
  });

  it('logs a secret that could not be written, and goes on', async () => {
    const logged = vi.spyOn(logger, 'error').mockReturnValue();
    vi.spyOn(phone, 'set').mockRejectedValue(new Error('full'));
    expect(await storage.setSecureJSON(USER_DATA, {})).toEqual({ value: false });
    expect(logged).toHaveBeenCalledWith('Secure write of user-data failed', new Error('full'));
  });

  it('removes what a former installation left, and tries again when that failed', async () => {
    await storage.setSecure('token', 'old');
    vi.spyOn(phone, 'clear').mockRejectedValueOnce(new Error('locked'));
    await firstValueFrom(storage.clearOnFirstAppOpen());
    expect(await storage.getSecure('token')).toBe('old');
    await firstValueFrom(storage.clearOnFirstAppOpen());
    expect(await storage.getSecure('token')).toBeNull();

    await storage.setSecure('token', 'new');
    await firstValueFrom(storage.clearOnFirstAppOpen());
    expect(await storage.getSecure('token')).toBe('new');
    expect(await storage.get(APP_ALREADY_OPENED)).toBe(true);
  });

  it('clears the secrets also when the plain values resist', async () => {
    await storage.setSecure('token', 'mine');
    vi.spyOn(Storage.prototype, 'removeItem').mockImplementation(() => {
      throw new Error('no access');
    });
    await storage.set(LAYOUT, 'home');
    await expect(storage.clear()).rejects.toThrow('no access');
    expect(await storage.getSecure('token')).toBeNull();
  });
});
