import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, it, vi } from 'vitest';
import { activityFiles, loadActivityFiles } from './files';

const folder = mkdtempSync(join(tmpdir(), 'activities-'));
afterEach(() => {
  rmSync(folder, { recursive: true });
  activityFiles.delete('merchant9');
});

it('loads new activity files and skips invalid ones', () => {
  const merchant = activityFiles.get('merchant');
  const season = { id: 9, type: 'TravelMerchant', info: {}, tables: {} };
  writeFileSync(join(folder, 'broken.json'), '{ "id": ');
  writeFileSync(join(folder, 'untold.json'), JSON.stringify({ ...season, type: 'TravellingMerchant' }));
  writeFileSync(join(folder, 'copied.json'), JSON.stringify({ ...season, id: merchant!.id }));
  writeFileSync(join(folder, 'numbered.json'), JSON.stringify({ ...season, info: { title: 2027 } }));
  writeFileSync(join(folder, 'token.json'), JSON.stringify({ ...season, tokens: 100002 }));
  writeFileSync(join(folder, 'single.json'), JSON.stringify({ ...season, tables: { travelMerchantGiftRef: {} } }));
  writeFileSync(join(folder, 'merchant.json'), JSON.stringify(season));
  writeFileSync(join(folder, 'merchant9.json'), JSON.stringify(season));
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  loadActivityFiles(folder);
  expect([activityFiles.get('merchant9'), activityFiles.get('merchant')]).toEqual([season, merchant]);
  for (const file of ['broken', 'copied', 'untold', 'numbered', 'token', 'single']) {
    expect(activityFiles.has(file)).toBe(false);
    expect(told).toHaveBeenCalledWith(expect.stringContaining(`${file}.json`), expect.any(String));
  }
});
