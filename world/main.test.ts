import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it, vi } from 'vitest';
import { main } from './main';
import { World } from './world';

const [folder, before] = [mkdtempSync(join(tmpdir(), 'main-')), process.cwd()];
process.chdir(folder);
afterAll(() => {
  process.chdir(before);
  process.stdin.pause();
  vi.unstubAllEnvs();
  vi.restoreAllMocks();
  rmSync(folder, { recursive: true });
});

it('ends only after saving, even if Ctrl+C is pressed again', async () => {
  vi.stubEnv('PORT', '0');
  vi.spyOn(console, 'log').mockImplementation(() => {});
  const close = vi.spyOn(World.prototype, 'close');
  const exit = vi.spyOn(process, 'exit').mockImplementation((() => {}) as never);
  const others = process.rawListeners('SIGINT');
  await main({});
  const end = process.rawListeners('SIGINT').find((listener) => !others.includes(listener))!;
  end();
  // Without a listener, the next signal would end the process at once.
  expect(process.rawListeners('SIGINT')).toContain(end);
  end();
  await vi.waitFor(() => expect(exit).toHaveBeenCalledOnce());
  expect(close).toHaveBeenCalledOnce();
  for (const signal of ['SIGINT', 'SIGTERM']) process.off(signal, end as () => void);
});
