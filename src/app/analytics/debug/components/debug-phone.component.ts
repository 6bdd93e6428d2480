/*
 * Runs calls to device services at the press of a button and prints what comes back. The buttons
 * are drawn from a list of named functions, and make runs the chosen one and turns its result or
 * its error into text for the output element. Scanned pages take a second path: they go into their
 * own signal, which the template renders as images, while the output shows just their number.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { DocumentScannerService } from '@vylo/core/device/document-scanner.service';
import { FilePickerService } from '@vylo/core/device/file-picker.service';
import { GeolocationService } from '@vylo/core/device/geolocation.service';
import { ActionSheetService } from '@vylo/core/modals/action-sheet.service';
import { ButtonComponent } from '@vylo/ui/buttons/button.component';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { firstValueFrom } from 'rxjs';

/** What only a real phone can prove. */
@Component({
  selector: 'vylo-debug-phone',
  imports: [ButtonComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2>Phone</h2>
    <div class="row">
      @for (attempt of attempts; track attempt.name) {
        <vylo-button
          type="secondary"
          size="small"
          expand="inline"
          [buttonText]="attempt.name"
          (buttonClick)="make(attempt.run)"
        />
      }
      @for (missing of permissions; track missing) {
        <vylo-button
          type="secondary"
          size="small"
          expand="inline"
          [buttonText]="'no ' + missing"
          (buttonClick)="questions.showPermissionSettings(missing)"
        />
      }
    </div>
    <output>{{ outcome() }}</output>
    @for (page of pages(); track $index) {
      <img alt="Scanned page" width="100" [src]="page" />
    }
  `,
  styleUrl: './debug-section.scss',
  host: { class: 'stack' },
})
export class DebugPhoneComponent {
  private readonly files = inject(FilePickerService);
  private readonly geolocation = inject(GeolocationService);
  private readonly scanner = inject(DocumentScannerService);
  private readonly sheets = inject(ActionSheetService);
  protected readonly questions = inject(ModalHelperService);

  protected readonly permissions = ['CAMERA', 'IMAGE', 'LOCATION'] as const;
  protected readonly outcome = signal('');
  protected readonly pages = signal<readonly string[]>([]);
  /**
   * Each name doubles as button label and as track key of the loop, so names have to stay unique.
   * The functions run on a press, not when the list is built.
   */
  protected readonly attempts: readonly { name: string; run: () => Promise<unknown> }[] = [
    { name: 'file', run: () => this.files.pickFile() },
    {
      name: 'scan',
      // A scan without a result counts as an empty list, so the pages of an earlier scan vanish
      // and the outcome reads 0. Returning the number keeps the image sources out of the printed
      // text.
      run: async () => {
        this.pages.set((await this.scanner.scanDocument()) ?? []);
        return this.pages().length;
      },
    },
    { name: 'position', run: () => this.geolocation.currentPosition() },
    { name: 'position allowed?', run: () => this.geolocation.isAllowed() },
    { name: 'ask for the position', run: () => this.geolocation.requestPermission() },
    {
      name: 'action sheet',
      // Turns the stream into the promise that make awaits. Should the stream end without a value,
      // firstValueFrom rejects, and the outcome shows that error.
      run: () =>
        firstValueFrom(
          this.sheets.openForResult({
            id: 'debug-sheet',
            header: 'Bahnhofstrasse 1, 8001 Zürich',
            buttons: [
              { text: 'Foto aufnehmen', role: 'CAMERA' },
              { text: 'Abbrechen', role: 'cancel' },
            ],
          }),
        ),
    },
  ];

  /**
   * Awaits inside the try, so a rejected promise is caught as well as a direct throw. Results are
   * shown as JSON: true reads true, and a text keeps its quotes.
   */
  protected async make(attempt: () => Promise<unknown>): Promise<void> {
    try {
      this.outcome.set(JSON.stringify(await attempt()));
    } catch (error) {
      // An Error turns into its name and message here; JSON.stringify would give {} for a plain
      // one, as its message is not enumerable.
      this.outcome.set(String(error));
    }
  }
}
