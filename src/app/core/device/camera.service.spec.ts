import { TestBed } from '@angular/core/testing';
import { Camera, CameraResultType } from '@capacitor/camera';
import { logger } from '@vylo/core/logger/logger';
import { firstValueFrom } from 'rxjs';
import { CameraService } from './camera.service';
import { PLATFORM } from './platform';

vi.mock('@capacitor/camera', () => ({
  Camera: { getPhoto: vi.fn(), pickImages: vi.fn() },
  CameraResultType: { Uri: 'uri' },
}));

describe('camera', () => {
  it.each([
    ['User cancelled photos app', 'CANCELLED', false],
    ['User denied access to camera', 'ACCESS_DENIED', false],
    ['No images picked', 'CANCELLED', false],
    ['Out of memory', 'ERROR', true],
  ])('%s is %s', async (message, status, isLogged) => {
    const log = vi.spyOn(logger, 'error').mockReturnValue();
    vi.mocked(Camera.getPhoto).mockRejectedValue(new Error(message));
    vi.mocked(Camera.pickImages).mockRejectedValue(new Error(message));
    TestBed.configureTestingModule({ providers: [{ provide: PLATFORM, useValue: 'ios' }] });
    const camera = TestBed.inject(CameraService);

    expect(await camera.getPhoto({ resultType: CameraResultType.Uri })).toEqual({ status, photo: null });
    expect(await camera.pickImages({})).toEqual({ status, photos: [] });
    expect(log).toHaveBeenCalledTimes(isLogged ? 2 : 0);
  });

  it('needs no permission in a browser', async () => {
    expect(await firstValueFrom(TestBed.inject(CameraService).requestPhotosPermission())).toBe('granted');
  });
});
