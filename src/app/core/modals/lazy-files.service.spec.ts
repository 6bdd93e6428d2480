import { TestBed } from '@angular/core/testing';
import { TEXTS, setUpApp } from '../../../testing/app';
import { LazyFilesService } from './lazy-files.service';
import { NotifyService } from './notify.service';

const { actionFailed, reloadPage } = TEXTS.common.error;

it.each([
  ['again without a connection', () => Promise.reject(new TypeError('Failed to fetch')), actionFailed],
  [
    'to load the page anew after a release',
    () => Promise.resolve(new Response('', { status: 404 })),
    reloadPage,
  ],
])('asks who lacks a file to try %s', async (_what, answer, expected) => {
  const notifyError = vi.fn();
  setUpApp([{ provide: NotifyService, useValue: { notifyError } }]);
  vi.spyOn(window, 'fetch').mockImplementation(answer);
  await TestBed.inject(LazyFilesService).tell(
    new TypeError('Failed to fetch: https://vylo.example/form-1.js'),
  );
  expect(notifyError).toHaveBeenCalledWith(expected);
});
