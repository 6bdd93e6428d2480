import { inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalService } from '@vylo/core/modals/modal.service';
import { appPaused } from '@vylo/core/store/core.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { AuthDataMismatchComponent } from './auth-data-mismatch.component';

const { generalError, startAgain } = TEXTS.auth.dataMismatch;
const profile = { language: 'de', basicInsurance: null, firstName: 'Luca', lastName: 'Meier' };

it.each`
  transaction                                                | paragraphs
  ${{ firstName: null, lastName: 'O<b>i', birthdate: null }} | ${['Nachname: Auf dem Ausweis steht O<b>i, in Ihrem Profil Meier.', startAgain]}
  ${{ firstName: 'Lukas', lastName: null }}                  | ${['Vorname: Auf dem Ausweis steht Lukas, in Ihrem Profil Luca.', 'Geburtsdatum: Auf dem Ausweis steht , in Ihrem Profil .', startAgain]}
  ${{ firstName: '' }}                                       | ${[generalError]}
`('tells what differs: $transaction', async ({ transaction, paragraphs }) => {
  const dismissSilently = vi.fn();
  const { store } = setUpApp([{ provide: ModalService, useValue: { dismissSilently } }]);
  const fixture = TestBed.createComponent(AuthDataMismatchComponent, {
    bindings: [
      inputBinding('kycTransaction', () => ({ status: 'ERROR', ...transaction })),
      inputBinding('userData', () => profile),
    ],
  });
  await fixture.whenStable();
  const shown = (fixture.nativeElement as HTMLElement).querySelectorAll('p');
  expect([...shown].map(({ textContent }) => textContent)).toEqual(paragraphs);
  store.dispatch(appPaused());
  expect(dismissSilently).toHaveBeenCalledWith('modal_data_mismatch', undefined);
});
