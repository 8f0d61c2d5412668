import { link, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { setTimeout } from 'node:timers/promises';
import { expect, it, vi } from 'vitest';
import { daemonEndpoint } from './sharedBrowser';

vi.mock('node:fs/promises');

/** Simulates a file system. If `linkError` isn't empty, creating a hard link fails with this error code. */
function simulateFiles(linkError: string): void {
  const files = new Map<string, unknown>();
  const errorWith = (code: string): Error => Object.assign(new Error(code), { code });
  vi.mocked(readFile).mockImplementation(async (path) => {
    // Use a timer: otherwise, an endless retry in `daemonEndpoint` would block the test's timeout.
    await setTimeout(1);
    if (!files.has(`${path}`)) throw errorWith('ENOENT');
    return files.get(`${path}`) as string;
  });
  vi.mocked(writeFile).mockImplementation(async (path, text) => void files.set(`${path}`, text));
  vi.mocked(link).mockImplementation(async (from, to) => {
    if (linkError) throw errorWith(linkError);
    files.set(`${to}`, files.get(`${from}`));
  });
  vi.mocked(rename).mockImplementation(async (from, to) => {
    files.set(`${to}`, files.get(`${from}`));
    files.delete(`${from}`);
  });
  vi.mocked(rm).mockImplementation(async (path) => void files.delete(`${path}`));
}

it.each([
  ['hard links', ''],
  ['no hard links', 'ENOTSUP'],
])(
  'keeps the endpoint of the browser daemon on a file system with %s',
  async (_, linkError) => {
    simulateFiles(linkError);
    const first = await daemonEndpoint();
    expect(first.port).toBeGreaterThan(0);
    expect(await daemonEndpoint()).toEqual(first);
  },
  5000,
);
