import { afterEach, expect, it, vi } from 'vitest';
import { copyInPage } from './copyInPage';

let selected = '';

/**
 * Simulates a page. `clipboard` is undefined on pages without HTTPS, and `allowed` is the result of the browser's copy
 * command.
 */
function openPage(clipboard: object | undefined, allowed: boolean): void {
  const field = { value: '', style: {}, select: () => (selected = field.value), remove: vi.fn() };
  vi.stubGlobal('navigator', { clipboard });
  vi.stubGlobal('document', { createElement: () => field, body: { append: vi.fn() }, execCommand: () => allowed });
}

afterEach(() => vi.unstubAllGlobals());

it.each([
  ['clipboard available', { writeText: async () => {} }, false, true, ''],
  ['no clipboard, as on pages without HTTPS', undefined, true, true, '1024'],
  ['clipboard access denied', { writeText: () => Promise.reject(new Error('denied')) }, true, true, '1024'],
  ['neither clipboard nor copy command', undefined, false, false, '1024'],
])('returns whether a text could be copied: %s', async (_, clipboard, allowed, copied, field) => {
  selected = '';
  openPage(clipboard, allowed);
  expect([await copyInPage('1024'), selected]).toEqual([copied, field]);
});
