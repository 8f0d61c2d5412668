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
  ['a clipboard', { writeText: async () => {} }, false, true, ''],
  ['no clipboard, as on plain http', undefined, true, true, '1024'],
  ['a clipboard that refuses', { writeText: () => Promise.reject(new Error('denied')) }, true, true, '1024'],
  ['neither', undefined, false, false, '1024'],
])('returns whether the text could be copied with %s', async (_, clipboard, allowed, copied, field) => {
  selected = '';
  openPage(clipboard, allowed);
  expect([await copyInPage('1024'), selected]).toEqual([copied, field]);
});
