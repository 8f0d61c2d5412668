import { readdir } from 'node:fs/promises';
import { expect, it, vi } from 'vitest';

vi.mock('node:fs/promises');
vi.mock('../lib/cached', async (original) => ({
  ...(await original<object>()),
  cachedFilePath: async (name: string) => name,
}));

it('merges the display font again when its package contains other files', async () => {
  const pathFor = async (...files: string[]): Promise<string> => {
    vi.mocked(readdir).mockResolvedValue(files as never);
    vi.resetModules();
    return (await import('./maoken')).maokenFontPath();
  };
  const path = await pathFor('a.woff2', 'result.css');
  expect(await pathFor('a.woff2', 'preview.png')).toBe(path);
  expect(await pathFor('a.woff2', 'b.woff2')).not.toBe(path);
});
