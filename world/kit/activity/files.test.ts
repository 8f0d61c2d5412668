import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, expect, it, vi } from 'vitest';
import { files, readFiles } from './files';

const folder = mkdtempSync(join(tmpdir(), 'activities-'));
afterEach(() => {
  rmSync(folder, { recursive: true });
  files.delete('merchant9');
});

it('takes in a new season while the world runs, whatever else lies beside it', () => {
  const merchant = files.get('merchant');
  writeFileSync(join(folder, 'broken.json'), '{ "id": ');
  writeFileSync(join(folder, 'merchant.json'), '{ "id": 1 }');
  writeFileSync(join(folder, 'merchant9.json'), '{ "id": 9 }');
  const told = vi.spyOn(console, 'error').mockImplementation(() => {});
  readFiles(folder);
  expect([files.get('merchant9'), files.get('merchant'), files.has('broken')]).toEqual([{ id: 9 }, merchant, false]);
  expect(told).toHaveBeenCalledWith(expect.stringContaining('broken.json'), expect.any(String));
});
