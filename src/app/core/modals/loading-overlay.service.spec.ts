import { TestBed } from '@angular/core/testing';
import { LoadingController } from '@ionic/angular/loading-controller';
import { setUpApp } from '../../../testing/app';
import { LoadingOverlayService } from './loading-overlay.service';

describe('loading overlay', () => {
  const dismiss = vi.fn(() => Promise.resolve(true));
  const create = vi.fn(async () => ({ present: async () => undefined, dismiss }));

  beforeEach(() => {
    setUpApp([{ provide: LoadingController, useValue: { create } }]);
  });

  it('goes away also when it is told so while it still opens', async () => {
    const overlay = TestBed.inject(LoadingOverlayService);
    const shown = overlay.show({});
    await overlay.hide();
    await shown;
    expect(dismiss).toHaveBeenCalledOnce();
  });

  it('comes one at a time, and again after one that failed', async () => {
    const overlay = TestBed.inject(LoadingOverlayService);
    create.mockRejectedValueOnce(new Error('no window'));
    await expect(overlay.show({})).rejects.toThrow('no window');
    await overlay.show({});
    await expect(overlay.show({})).rejects.toThrow('A previous loading overlay still exists');
    await overlay.hide();
    await overlay.show({});
  });
});
