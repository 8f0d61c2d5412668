import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Progress } from './Progress';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const SECOND = 1000;
const wait = (ms: number): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms));

/** Creates a fake output stream. Its method `lines` returns the lines that a terminal or log shows in the end. */
function fakeOutput(isTTY: boolean) {
  const texts: string[] = [];
  const lines = (): string[] =>
    texts
      .join('')
      .split('\n')
      .map((line) => line.split('\x1b[K').at(-1)!)
      .filter(Boolean);
  return { isTTY, columns: 20, write: (text: string) => void texts.push(text), lines };
}

it('logs the progress of long tasks at increasing intervals', async () => {
  const log = fakeOutput(false);
  const progress = new Progress(log);
  const short = progress.of('short', () => wait(4 * SECOND));
  await vi.advanceTimersByTimeAsync(4 * SECOND);
  await short;
  const long = progress.of('drawing', async (tell) => {
    for (let i = 1; i <= 300; i++) {
      await wait(SECOND);
      tell(i, 300);
    }
  });
  await vi.advanceTimersByTimeAsync(300 * SECOND);
  await long;
  expect(log.lines()).toEqual(['drawing 1 %', 'drawing 4 %', 'drawing 11 %', 'drawing 24 %', 'drawing 51 %']);
});

it('shows the progress in a single line on a terminal', async () => {
  const terminal = fakeOutput(true);
  const progress = new Progress(terminal);
  const works = ['types', 'a work with a long name'].map((name) =>
    progress.of(name, async (tell) => {
      tell(1, 2);
      await wait(SECOND);
    }),
  );
  await vi.advanceTimersByTimeAsync(500);
  expect(terminal.lines()).toEqual(['types 50 %, a work ']);
  progress.erase();
  terminal.write('news\n');
  await vi.advanceTimersByTimeAsync(100);
  expect(terminal.lines()).toEqual(['news', 'types 50 %, a work ']);
  await vi.advanceTimersByTimeAsync(SECOND);
  await Promise.all(works);
  expect(terminal.lines()).toEqual(['news']);
});
