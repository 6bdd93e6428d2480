import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { backAnimated } from '@vylo/core/store/core.actions';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { CloseButtonComponent } from './close-button.component';

async function closeAfter(history: string[], answer?: boolean): Promise<string[]> {
  setUpApp([
    { provide: RoutingStateService, useValue: { getHistory: () => history } },
    { provide: ModalHelperService, useValue: { openConfirmQuitProcess: () => of(answer) } },
  ]);
  const seen: string[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(backAnimated))
    .subscribe(({ path }) => seen.push(path.join()));
  const fixture = TestBed.createComponent(CloseButtonComponent);
  fixture.componentRef.setInput('confirmClose', answer !== undefined);
  await fixture.whenStable();
  (fixture.nativeElement as HTMLElement).querySelector('button')?.click();
  return seen;
}

describe('close button', () => {
  it.each`
    where                      | history                                                           | target
    ${'the tab used last'}     | ${['/page/home', '/page/dossier?label=1', '/telemedicine/start']} | ${'/page/dossier'}
    ${'home, without any tab'} | ${['/telemedicine/start']}                                        | ${'/page/home'}
  `('leads back to $where', async ({ history, target }) => {
    expect(await closeAfter(history)).toEqual([target]);
  });

  it('stays when the user wants to', async () => {
    expect(await closeAfter([], false)).toEqual([]);
    TestBed.resetTestingModule();
    expect(await closeAfter([], true)).toEqual(['/page/home']);
  });
});
