import fs from 'node:fs';
import { expect, it, vi } from 'vitest';
import { readText } from '../lib/files';

const scripts = { ...import.meta.glob('/src/features/*/*/rows/*.ts'), './scenes.ts': () => import('./scenes') };

// Manual changes of a generated table would be lost the next time its generator runs.
it('matches every generated table with the output of its generator', async () => {
  const write = vi.spyOn(fs, 'writeFileSync').mockImplementation(() => {});
  for (const run of Object.values(scripts)) await run();
  const written = write.mock.calls.map(([path, text]) => ({ path: String(path), text }));
  write.mockRestore();
  expect(written.length).toBeGreaterThan(50);
  expect(written.filter(({ path, text }) => readText(path) !== text).map(({ path }) => path)).toEqual([]);
});
