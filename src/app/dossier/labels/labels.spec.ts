import { HttpTestingController } from '@angular/common/http/testing';
import { type Type, importProvidersFrom, inputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { environment } from '@vylo/core/settings/environment';
import { DossierStoreModule } from '@vylo/dossier/public/dossier-store.module';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { type PersonalLabel, PersonalLabelColor } from '@vylo/dossier/public/personal-label';
import { PersonalLabelActions } from '@vylo/dossier/public/personal-label.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { dossierItem } from '../../../testing/dossier';
import { typeInto } from '../../../testing/fields';
import { holdSecondTries } from '../../../testing/second-tries';
import { ManagePersonalLabelsComponent } from './manage-personal-labels.component';
import { PersonalLabelsComponent } from './personal-labels.component';

const { personalLabels: texts, common } = TEXTS;
const address = `${environment.apiUrl}content/dossier-labels`;
const knee: PersonalLabel = { id: 'knee', name: 'Knie', color: PersonalLabelColor.BLUE };
const family: PersonalLabel = { id: 'family', name: 'Familie', color: PersonalLabelColor.GREEN };

async function open(component: Type<unknown>, labels: PersonalLabel[], inputs: Record<string, unknown> = {}) {
  const dismiss = vi.fn().mockResolvedValue(true);
  const { store } = setUpApp([
    importProvidersFrom(DossierStoreModule),
    { provide: ModalService, useValue: { dismiss } },
  ]);
  const load = (...personalLabels: PersonalLabel[]) =>
    store.dispatch(PersonalLabelActions.loadPersonalLabelsSucceeded({ personalLabels }));
  load(...labels);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const bindings = Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value));
  const fixture = TestBed.createComponent(component, { bindings });
  const page = fixture.nativeElement as HTMLElement;
  document.body.append(page);
  await fixture.whenStable();
  const button = (name: string) =>
    [...page.querySelectorAll('button')].find((each) => (each.ariaLabel ?? each.textContent.trim()) === name);
  return {
    backend: TestBed.inject(HttpTestingController),
    button,
    dismiss,
    load,
    page,
    seen,
    store,
    stable: () => fixture.whenStable(),
    fields: () => [...page.querySelectorAll('input')],
    async tap(name: string) {
      button(name)?.click();
      await fixture.whenStable();
    },
    async type(field: HTMLInputElement | undefined, text: string) {
      field?.focus();
      typeInto(field ?? null, text);
      await fixture.whenStable();
    },
  };
}

afterEach(() => document.querySelectorAll('[ng-version]').forEach((page) => page.remove()));

describe('managing labels', () => {
  const manage = (...labels: PersonalLabel[]) => open(ManagePersonalLabelsComponent, labels);

  it('keeps what is being typed while another name is saved', async () => {
    const { backend, fields, load, stable, type } = await manage(knee, family);
    await type(fields()[0], 'Bein');
    await type(fields()[1], 'Fam');
    const rename = backend.expectOne(`${address}/knee`);
    expect(rename.request.body).toEqual({ ...knee, name: 'Bein' });
    rename.flush(null);
    load({ ...knee, name: 'Bein' }, family);
    await stable();
    expect(fields().map(({ value }) => value)).toEqual(['Bein', 'Fam']);
  });

  it('saves no name of blanks alone', async () => {
    const { backend, fields, type } = await manage(knee);
    await type(fields()[0], '  ');
    fields()[0]?.blur();
    backend.expectNone(`${address}/knee`);
  });

  it('stores a new label once, in a free colour, and lists it like the others', async () => {
    const { backend, button, fields, stable, tap, type } = await manage(knee);
    await tap(texts.createNew);
    expect(button(texts.createNew)).toBeUndefined();
    await type(fields()[1], 'Ferien');
    fields()[1]?.blur();
    fields()[1]?.focus();
    fields()[1]?.blur();
    const creation = backend.expectOne({ method: 'POST', url: address });
    expect(creation.request.body).toMatchObject({ name: 'Ferien', color: PersonalLabelColor.GREEN });
    creation.flush(creation.request.body as PersonalLabel);
    await stable();
    expect(fields().map(({ value }) => value)).toEqual(['Knie', 'Ferien']);
    expect(button(texts.createNew)).toBeDefined();
  });

  it('saves what was typed while a new label was on its way', async () => {
    const { backend, fields, stable, tap, type } = await manage();
    await tap(texts.createNew);
    await type(fields()[0], 'Fer');
    fields()[0]?.blur();
    await type(fields()[0], 'Ferien');
    fields()[0]?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    expect(document.activeElement).not.toBe(fields()[0]);
    const creation = backend.expectOne({ method: 'POST', url: address });
    creation.flush(creation.request.body as PersonalLabel);
    await stable();
    expect(backend.expectOne({ method: 'PUT' }).request.body).toMatchObject({ name: 'Ferien' });
  });

  it.each([`${common.actions.delete}: `, common.actions.close])(
    'makes no label of what is given up by "%s"',
    async (name) => {
      const { backend, fields, tap, type } = await manage();
      await tap(texts.createNew);
      await type(fields()[0], 'Ferien');
      await tap(name);
      expect(fields()).toEqual([]);
      backend.expectNone(address);
    },
  );

  it('loses a label also when only the answer to its deletion got lost', async () => {
    const { backend, fields, stable, store } = await manage(knee, family);
    store.dispatch(PersonalLabelActions.deleteLabelConfirmed({ personalLabelId: 'knee' }));
    const deletion = () => backend.expectOne({ method: 'DELETE', url: `${address}/knee` });
    const askAgainNow = holdSecondTries();
    deletion().error(new ProgressEvent('error'));
    askAgainNow();
    deletion().flush(null, { status: 404, statusText: 'Not found' });
    await stable();
    expect(fields().map(({ value }) => value)).toEqual(['Familie']);
  });

  it('offers no eleventh label', async () => {
    const ten = Array.from({ length: 10 }, (_, index) => ({ ...knee, id: `${index}` }));
    const { button, page } = await manage(...ten);
    expect(button(texts.createNew)).toBeUndefined();
    expect(page.textContent).toContain(texts.maxReached);
  });
});

describe('the labels of an entry', () => {
  const dossierItem1 = dossierItem('ASSESSMENT', { labels: [knee] });

  it('take a label that was just made, and lose one that was just deleted', async () => {
    const { seen, stable, store, tap } = await open(PersonalLabelsComponent, [knee, family], {
      dossierItem: dossierItem1,
    });
    store.dispatch(
      DossierActions.setDossierItems({ data: { items: [dossierItem1], notAllItemsLoaded: false } }),
    );
    const holidays = { id: 'holidays', name: 'Ferien', color: PersonalLabelColor.PINK };
    store.dispatch(PersonalLabelActions.saveNewSucceeded({ personalLabel: holidays }));
    store.dispatch(PersonalLabelActions.deleteSucceeded({ personalLabelId: 'knee' }));
    await stable();
    await tap(common.actions.save);
    expect(seen).toContainEqual(
      DossierActions.labelsChosen({ dossierItemId: dossierItem1.id, personalLabels: [holidays] }),
    );
  });

  it('take none of several that were made at once: some are for others', async () => {
    const { seen, stable, store, tap } = await open(PersonalLabelsComponent, [knee, family], {
      dossierItem: dossierItem1,
    });
    const make = async (...ids: string[]) => {
      for (const id of ids) {
        store.dispatch(PersonalLabelActions.saveNewSucceeded({ personalLabel: { ...family, id } }));
        await stable();
      }
    };
    await make('Mia');
    await tap(texts.manage);
    await make('Leo', 'Ella');
    await tap(common.actions.save);
    const [{ personalLabels } = { personalLabels: [] }] = seen.filter(
      (action) => action.type === DossierActions.labelsChosen.type,
    ) as ReturnType<typeof DossierActions.labelsChosen>[];
    expect(personalLabels.map(({ id }) => id)).toEqual(['knee', 'Mia']);
  });

  it('stay when the list of all labels is missing', async () => {
    const { button, page } = await open(PersonalLabelsComponent, [], { dossierItem: dossierItem1 });
    expect(page.textContent).toContain('Knie');
    expect(isDisabled(button(common.actions.save))).toBe(true);
  });
});
