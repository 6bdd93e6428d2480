/*
 * Turns a photo or pasted text into a card number and settles whether it goes with the chosen
 * insurer. With the camera it scans under a loading overlay, looks for a number in several
 * directions and asks whether to try again until one passes the check or the user gives up. A
 * valid number from a photo or from long enough text is then compared with the insurer, and the
 * user decides on a mismatch. The service keeps nothing between calls; applying the result is up
 * to the caller.
 */
import { Injectable, inject } from '@angular/core';
import { CameraResultStatus, CameraService } from '@vylo/core/device/camera.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { TextRecognitionService } from '@vylo/core/device/text-recognition.service';
import { type LazyComponent, ModalPriority } from '@vylo/core/modals/app-modal-options';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import {
  INSURANCE_CARD_NUMBER_LENGTH,
  INSURANCE_CARD_NUMBER_PREFIX,
  getInsuranceCardNumberStart,
  getInsurerIdFromCardNumber,
  isValidInsuranceCardNumber,
} from '../../public/insurance-card-number-rules';
import { firstValueFrom } from 'rxjs';

/** Empty when there is nothing to take over. */
export interface CardImportResult {
  /**
   * Need not be valid: pasted text that fails the check is handed back, so that the field can show
   * what is wrong.
   */
  insuranceCardNumber?: string;
  /** The user says that the card is right and not the insurer chosen before. */
  newInsurerId?: string;
}

/**
 * Keeps a scan that the user stopped apart from one that found nothing, as only the latter leads
 * to the question whether to try again.
 */
interface ScanOutcome {
  cancelled: boolean;
  /** Not checked yet. */
  insuranceCardNumber?: string;
}

/** The insurer's number as cards write it, without leading zeros. */
type FophId = string | undefined;

/** Cards lie on the table in any direction. */
const ROTATIONS = [0, 90, 180, 270];
/**
 * The end of the number, after the prefix and the insurer: 0000000055 in 80756 00008 0000000055.
 */
const SERIAL_LENGTH = 10;

/** Reads card numbers from a photo or from pasted text. */
@Injectable({ providedIn: 'root' })
export class CardImportService {
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly camera = inject(CameraService);
  private readonly textRecognition = inject(TextRecognitionService);
  private readonly overlay = inject(LoadingOverlayService);
  private readonly modals = inject(ModalService);
  private readonly questions = inject(ModalHelperService);
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();

  /**
   * An empty result covers a browser, a cancelled scan and a refused insurer alike. An error from
   * the text recognition is not caught and rejects the promise.
   */
  async importFromCamera(selectedInsurer: FophId): Promise<CardImportResult> {
    if (!this.isNative) {
      void this.notify.notifyError(this.texts().insuranceCard.scanning.notSupported);
      return {};
    }
    const insuranceCardNumber = await this.scanRepeatable();
    return insuranceCardNumber ? this.verifyInsurer(insuranceCardNumber, selectedInsurer) : {};
  }

  /** Takes the whole number, or the end of it that the field asks for. */
  async importFromString(text: string, selectedInsurer: FophId): Promise<CardImportResult> {
    // Counts characters, so the caller has to take out spaces and handle shorter input itself.
    if (text.length < SERIAL_LENGTH) throw new Error('Need at least 10 digits to import card number');
    const digitsAfterPrefix = INSURANCE_CARD_NUMBER_LENGTH - INSURANCE_CARD_NUMBER_PREFIX.length;
    // With 20 digits in all and the prefix 80756 the limit is 15. Text of 10 to 14 characters
    // gives its last ten, and the rest comes from the insurer: 0000000055 with insurer 8 becomes
    // 80756000080000000055.
    if (text.length < digitsAfterPrefix) {
      return {
        insuranceCardNumber: getInsuranceCardNumberStart(selectedInsurer) + text.slice(-SERIAL_LENGTH),
      };
    }
    // Keeping the last 15 makes a whole number and one without its prefix come out the same. A
    // different beginning is replaced by the prefix.
    const insuranceCardNumber = INSURANCE_CARD_NUMBER_PREFIX + text.slice(-digitsAfterPrefix);
    // The insurer inside a wrong number says nothing reliable, so the user is not asked about it.
    return isValidInsuranceCardNumber(insuranceCardNumber)
      ? this.verifyInsurer(insuranceCardNumber, selectedInsurer)
      : { insuranceCardNumber };
  }

  /** Lets the user decide when the card is of another insurer than the one chosen before. */
  private async verifyInsurer(
    insuranceCardNumber: string,
    selectedInsurer: FophId,
  ): Promise<CardImportResult> {
    const scannedInsurerId = getInsurerIdFromCardNumber(insuranceCardNumber);
    // Both ids must be without leading zeros: 80756 01580 … has to give 1580 to match a chosen
    // 1580.
    if (scannedInsurerId === selectedInsurer) return { insuranceCardNumber };
    const answer = await this.ask<{ chosenInsurerId?: string }>(
      'modal_scan_result_mismatch',
      () => import('./scan-result-mismatch.component').then((m) => m.ScanResultMismatchComponent),
      { selectedInsurerId: selectedInsurer, scannedInsurerId },
    );
    // Keeping the old insurer and closing the question without an answer both drop the card number
    // too, since it would not go with that insurer.
    return answer?.chosenInsurerId === scannedInsurerId
      ? { newInsurerId: scannedInsurerId, insuranceCardNumber }
      : {};
  }

  /**
   * Calls itself for each further try. doScan() has taken its overlay away by the time the
   * question opens, and the next round shows it again.
   */
  private async scanRepeatable(): Promise<string | undefined> {
    const { cancelled, insuranceCardNumber } = await this.doScan();
    if (cancelled) return undefined;
    if (isValidInsuranceCardNumber(insuranceCardNumber)) return insuranceCardNumber;
    const answer = await this.ask<{ retry?: boolean }>('modal_scan_result_not_found', () =>
      import('./scan-result-not-found.component').then((m) => m.ScanResultNotFoundComponent),
    );
    return answer?.retry ? this.scanRepeatable() : undefined;
  }

  private async doScan(): Promise<ScanOutcome> {
    await this.overlay.show({});
    // From here on the overlay goes away on each way out: a hit, a cancelled scan or an error.
    try {
      const { status, photo } = await this.camera.getPhoto({ source: 'CAMERA', resultType: 'base64' });
      if (status === CameraResultStatus.ACCESS_DENIED) this.questions.showPermissionSettings('SCAN');
      // A denied permission counts as cancelled, so that the question about trying again does not
      // open on top of the one about the settings. Other failures go on without a photo and end as
      // "not found".
      if (status === CameraResultStatus.ACCESS_DENIED || status === CameraResultStatus.CANCELLED) {
        return { cancelled: true };
      }
      return { cancelled: false, insuranceCardNumber: await this.readPhoto(photo?.base64String) };
    } finally {
      await this.overlay.hideSilently();
    }
  }

  /**
   * Tries one direction after the other and stops at the first text with a number of full length.
   * Whether that number is right is checked later, in scanRepeatable().
   */
  private async readPhoto(base64Image: string | undefined): Promise<string | undefined> {
    if (!base64Image) return undefined;
    for (const rotation of ROTATIONS) {
      const text = await this.textRecognition.detectText(base64Image, rotation);
      const candidate = findCardNumber(text);
      if (candidate) return candidate;
    }
    return undefined;
  }

  /** The card field may itself stand in a modal, so nothing of this can wait for that one to close. */
  private async ask<T>(
    id: string,
    load: LazyComponent['load'],
    componentProps?: object,
  ): Promise<T | undefined> {
    const answer$ = this.modals.openForResult<T>({
      id,
      component: { load },
      componentProps: { ...componentProps },
      priority: ModalPriority.BLOCKER,
    });
    // A modal may close without sending a value, and firstValueFrom would then reject. The default
    // turns that into an undefined answer, which the callers treat as a no.
    return (await firstValueFrom(answer$, { defaultValue: { data: undefined } })).data;
  }
}

/**
 * Takes out the spaces first, since cards print the number in groups. "Nr. 80756 00008 00000 00055
 * CH" becomes one run of signs, from which twenty are cut, beginning at the prefix.
 */
function findCardNumber(text: string): string | undefined {
  const signs = text.replace(/\s/g, '');
  const start = signs.indexOf(INSURANCE_CARD_NUMBER_PREFIX);
  const candidate = start < 0 ? '' : signs.slice(start, start + INSURANCE_CARD_NUMBER_LENGTH);
  // A number cut off by the end of the text is shorter and counts as none, so that the next
  // direction gets its turn.
  return candidate.length === INSURANCE_CARD_NUMBER_LENGTH ? candidate : undefined;
}
