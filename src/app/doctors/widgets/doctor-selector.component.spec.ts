import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { Actions, ofType } from '@ngrx/effects';
import { ModalService } from '@vylo/core/modals/modal.service';
import { of } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { practice } from '../../../testing/health-providers';
import type { HealthProvider } from '../public/health-provider';
import { MedicalMessageActions } from '../public/medical-message.actions';
import { DoctorSelectorComponent } from './doctor-selector.component';

@Component({
  imports: [DoctorSelectorComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-doctor-selector [formControl]="control" [preset]="preset" />`,
})
class FormComponent {
  readonly control = new FormControl<HealthProvider | null>(null);
  readonly preset = { medicalMessage: true };
}

it('takes only a practice that the user may write to; any other has to be asked first', async () => {
  const active = practice('active', { organization: { medicalMessageActive: true } });
  const silent = practice('silent');
  const openForResult = vi.fn();
  setUpApp([{ provide: ModalService, useValue: { openForResult } }]);
  const asked: string[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(MedicalMessageActions.providerForActivationSelected))
    .subscribe(({ provider }) => asked.push(provider.id));
  const fixture = TestBed.createComponent(FormComponent);
  await fixture.whenStable();
  const { control } = fixture.componentInstance;
  const field = fixture.nativeElement as HTMLElement;
  const choose = async (data?: HealthProvider) => {
    openForResult.mockReturnValueOnce(of({ data }));
    field.querySelector<HTMLElement>('[aria-haspopup=dialog]')?.click();
    await fixture.whenStable();
  };

  await choose(active);
  await choose();
  expect([control.value?.id, asked]).toEqual(['active', []]);
  expect(field.textContent).toContain('Praxis active');
  await choose(silent);
  expect([control.value, asked]).toEqual([null, ['silent']]);

  await choose(active);
  field.querySelector<HTMLElement>(`[aria-label="${TEXTS.common.form.label.clear}"]`)?.click();
  expect([control.value, openForResult.mock.calls.length]).toEqual([null, 4]);
});
