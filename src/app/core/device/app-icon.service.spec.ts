import { TestBed } from '@angular/core/testing';
import { AppIcon } from '@capacitor-community/app-icon';
import { AppIconService } from './app-icon.service';

vi.mock('@capacitor-community/app-icon', () => ({
  AppIcon: { getName: vi.fn(), change: vi.fn(), reset: vi.fn() },
}));

it.each([
  [null, null, 0, 0],
  ['icon-tessan', 'icon-tessan', 0, 0],
  [null, 'icon-tessan', 1, 0],
  ['icon-tessan', null, 0, 1],
])('from icon %s to %s: %s changes, %s ways back', async (value, name, changes, resets) => {
  vi.clearAllMocks();
  vi.mocked(AppIcon.getName).mockResolvedValue({ value });
  await TestBed.inject(AppIconService).change(name);
  expect(AppIcon.change).toHaveBeenCalledTimes(changes);
  expect(AppIcon.reset).toHaveBeenCalledTimes(resets);
});
