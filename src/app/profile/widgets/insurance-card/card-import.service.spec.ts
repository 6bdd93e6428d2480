/*
 * Tests how card numbers are taken from photos and from pasted text, with the camera, the text
 * recognition, the overlay and the modals replaced by mocks. The modal mock answers the service's
 * questions, and the ids it was opened with show what the user was asked. The rules for card
 * numbers are the real ones, so the sample numbers must pass their check.
 */
import { TestBed } from '@angular/core/testing';
import { CameraService } from '@vylo/core/device/camera.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { TextRecognitionService } from '@vylo/core/device/text-recognition.service';
import { type AppModalOptions, ModalPriority } from '@vylo/core/modals/app-modal-options';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { EMPTY, type Observable, of } from 'rxjs';
import { setUpApp } from '../../../../testing/app';
import { CardImportService } from './card-import.service';

/**
 * Reads as 80756, then 00008 for insurer 8, then ten digits of its own. The other sample has 01580
 * in the middle and belongs to insurer 1580.
 */
const TESSAN = '80756000080000000055';
const DUROMEL = '80756015800000000111';
const PHOTO = { status: 'SUCCESS', photo: { base64String: 'photo' } };

describe('card import', () => {
  const getPhoto = vi.fn();
  const detectText = vi.fn();
  const hideSilently = vi.fn(async () => undefined);
  const openForResult = vi.fn<(options: AppModalOptions) => Observable<{ data?: unknown }>>();
  const askedFor = () => openForResult.mock.calls.map(([{ id }]) => id);

  const setUp = (platform = 'ios') => {
    // The mocks are shared by the tests, so calls and queued answers of the one before must go
    // first.
    vi.resetAllMocks();
    getPhoto.mockResolvedValue(PHOTO);
    detectText.mockResolvedValue('');
    // A modal that closes without an answer. Tests that need one set it after setUp().
    openForResult.mockReturnValue(EMPTY);
    setUpApp([
      { provide: PLATFORM, useValue: platform },
      { provide: CameraService, useValue: { getPhoto } },
      { provide: TextRecognitionService, useValue: { detectText } },
      { provide: LoadingOverlayService, useValue: { show: async () => undefined, hideSilently } },
      { provide: ModalService, useValue: { openForResult } },
    ]);
    return TestBed.inject(CardImportService);
  };

  it('finds the number however the card lies', async () => {
    const cards = setUp();
    // The first text has the beginning but ends after ten digits, so it is passed over. The second
    // holds all twenty once the spaces are gone.
    detectText
      .mockResolvedValueOnce('Name 80756 00008')
      .mockResolvedValueOnce(`Nr. 80756 ${TESSAN.slice(5)} CH`);
    expect(await cards.importFromCamera('8')).toEqual({ insuranceCardNumber: TESSAN });
    // 180 and 270 are missing because the search stops at the first hit.
    expect(detectText.mock.calls).toEqual([
      ['photo', 0],
      ['photo', 90],
    ]);
    expect(hideSilently).toHaveBeenCalledOnce();
  });

  // The misread number has twenty digits and a wrong last one, so it is found and then fails the
  // check. With the failed camera there is no photo to read at all.
  it.each([
    ['nothing is on the photo', PHOTO, ''],
    ['the number was misread', PHOTO, `${TESSAN.slice(0, -1)}6`],
    ['the camera failed', { status: 'ERROR', photo: null }, ''],
  ])('asks to try again when %s, above whatever is open', async (_case, photo, text) => {
    const cards = setUp();
    getPhoto.mockResolvedValueOnce(photo);
    detectText.mockResolvedValue(text);
    // Answers the first question only. The second scan finds nothing either, and its question
    // falls back to EMPTY, which ends the loop after two.
    openForResult.mockReturnValueOnce(of({ data: { retry: true } }));
    expect(await cards.importFromCamera('8')).toEqual({});
    expect(askedFor()).toEqual(['modal_scan_result_not_found', 'modal_scan_result_not_found']);
    expect(openForResult.mock.calls[0]?.[0]).toMatchObject({ priority: ModalPriority.BLOCKER });
  });

  // Neither case may lead to the question whether to try again, for no photo was taken.
  it.each([
    ['CANCELLED', []],
    ['ACCESS_DENIED', ['modal_camera_settings']],
  ])('reads nothing when the camera says %s, and tells where to allow it', async (status, told) => {
    const cards = setUp();
    getPhoto.mockResolvedValueOnce({ status, photo: null });
    expect(await cards.importFromCamera('8')).toEqual({});
    expect(askedFor()).toEqual(told);
  });

  it('takes the overlay away when reading fails', async () => {
    const cards = setUp();
    detectText.mockRejectedValue(new Error('no model'));
    await expect(cards.importFromCamera('8')).rejects.toThrow('no model');
    // The error still reaches the caller; the overlay goes on the way.
    expect(hideSilently).toHaveBeenCalledOnce();
  });

  it('says in a browser that it needs a phone', async () => {
    expect(await setUp('web').importFromCamera('8')).toEqual({});
    expect(getPhoto).not.toHaveBeenCalled();
  });

  // The samples are cut to 20, 15 and 10 digits to meet the branches for long and short text.
  // Twenty ones keep their last fifteen behind 80756 and come back unverified. In the last rows
  // the user stays with insurer 8 or closes the question, and both leave nothing to take over.
  it.each<[string, pasted: string, selected: string, chosen: string | undefined, result: object]>([
    ['a number of the same insurer', TESSAN, '8', undefined, { insuranceCardNumber: TESSAN }],
    ['without its beginning', TESSAN.slice(5), '8', undefined, { insuranceCardNumber: TESSAN }],
    ['only its end', TESSAN.slice(10), '8', undefined, { insuranceCardNumber: TESSAN }],
    [
      'a wrong number, for the field to judge',
      '1'.repeat(20),
      '8',
      undefined,
      { insuranceCardNumber: '80756' + '1'.repeat(15) },
    ],
    [
      'another insurer’s, which is right',
      DUROMEL,
      '8',
      '1580',
      { newInsurerId: '1580', insuranceCardNumber: DUROMEL },
    ],
    ['another insurer’s, which is wrong', DUROMEL, '8', '8', {}],
    ['another insurer’s, and no answer', DUROMEL, '8', undefined, {}],
  ])('takes from pasted text %s', async (_case, pasted, selected, chosenInsurerId, result) => {
    const cards = setUp();
    if (chosenInsurerId) openForResult.mockReturnValue(of({ data: { chosenInsurerId } }));
    expect(await cards.importFromString(pasted, selected)).toEqual(result);
  });
});
