import { HttpTestingController } from '@angular/common/http/testing';
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { go } from '@vylo/core/store/core.actions';
import { environment } from '@vylo/core/settings/environment';
import { firstValueFrom } from 'rxjs';
import { ListEndComponent } from '@vylo/ui/lists/list-end.component';
import { setUpApp } from '../../../testing/app';
import { LexikonEntriesComponent, type LexikonEntryClick } from './lexikon-entries.component';
import { SymptomService } from './symptom.service';
import { TopSymptomsKey } from './top-symptoms';

describe('complaints that a lexicon begins with', () => {
  const key = TopSymptomsKey.TOP_SYMPTOMS_HAUSMITTEL;
  const ask = () => {
    setUpApp();
    const result = firstValueFrom(TestBed.inject(SymptomService).getTopSymptoms(key, 'fr'));
    const backend = TestBed.inject(HttpTestingController);
    const list = backend.expectOne(({ params }) => params.get('fields.key') === key);
    expect(list.request.params.get('locale')).toBe('fr-CH');
    return { result, backend, list };
  };

  it('come in the order of the editors, with their icons, and without what the backend does not know', async () => {
    const { result, backend, list } = ask();
    const data = [
      { beschwerdeId: 'cough', icon: 'vylo-symptom-coughing', key: 'coughing' },
      { beschwerdeId: 'gone', icon: 'vylo-symptom-headache' },
      { beschwerdeId: 'fever', icon: 'vylo-symptom-fever' },
    ];
    list.flush({ items: [{ sys: { id: 'list' }, fields: { data } }] });
    const lookup = backend.expectOne(`${environment.apiUrl}lexicon/symptom/id`);
    expect(lookup.request.body).toEqual({ idList: ['cough', 'gone', 'fever'], lang: 'fr' });
    const [fever, cough] = [
      { id: 'fever', name: 'Fièvre' },
      { id: 'cough', name: 'Toux' },
    ];
    lookup.flush([fever, cough]);
    expect(await result).toEqual([
      { ...cough, icon: 'vylo-symptom-coughing', key: 'coughing' },
      { ...fever, icon: 'vylo-symptom-fever', key: undefined },
    ]);
  });

  it('fail without their list', async () => {
    const { result, list } = ask();
    list.flush({ items: [] });
    await expect(result).rejects.toThrow('no list');
  });
});

@Component({
  imports: [LexikonEntriesComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<vylo-lexikon-entries
    [entries]="entries()"
    entryLink="/lexikon/"
    (itemClicked)="clicked = $event"
  />`,
})
class HostComponent {
  readonly entries = signal(
    Array.from({ length: 70 }, (_, index) => ({
      id: `e${index + 1}`,
      title: `Eintrag ${index + 1}`,
      subtitle: '<b>Husten</b>',
    })),
  );
  clicked?: LexikonEntryClick;
}

it('a long list is drawn piece by piece, but counts all its entries', async () => {
  const { store } = setUpApp();
  const dispatch = vi.spyOn(store, 'dispatch');
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const cards = (fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('vylo-card');
  expect(cards.length).toBeLessThan(70);
  expect(cards[2]?.textContent).toContain('<b>Husten</b>');
  cards[2]?.querySelector('button')?.click();
  expect(fixture.componentInstance.clicked).toMatchObject({
    entry: { id: 'e3' },
    result_position: 3,
    results_total: 70,
  });
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(go({ path: ['/lexikon/', 'e3'] }));
});

it('a long list stays as long as it was drawn when its entries come anew', async () => {
  setUpApp();
  const fixture = TestBed.createComponent(HostComponent);
  const { entries } = fixture.componentInstance;
  const cards = async () => {
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).querySelectorAll('vylo-card').length;
  };
  const first = await cards();
  fixture.debugElement.query(By.directive(ListEndComponent)).triggerEventHandler('near');
  const drawn = await cards();
  expect(drawn).toBeGreaterThan(first);
  entries.update((others) => others.slice(1));
  expect(await cards()).toBe(drawn);
});
