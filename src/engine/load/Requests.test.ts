import { afterEach, expect, it, vi } from 'vitest';
import { Requests } from './Requests';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

type Answer = (signal: AbortSignal) => Response | Promise<Response>;

/** Response that sends one byte every 15 seconds. */
const slowly =
  (count: number, end = true): Answer =>
  (signal) =>
    new Response(
      new ReadableStream({
        start(stream) {
          signal.addEventListener('abort', () => stream.error(signal.reason));
          for (let i = 1; i <= count; i++) setTimeout(() => stream.enqueue(new Uint8Array([i])), 15_000 * i);
          if (end) setTimeout(() => stream.close(), 15_000 * count + 1);
        },
      }),
    );

const never: Answer = (signal) => new Promise((_, fail) => signal.addEventListener('abort', fail));
const page: Answer = () => new Response('<html>', { headers: { 'Content-Type': 'text/html; charset=utf-8' } });

it.each([
  ['hangs', never],
  ['stops halfway', slowly(1, false)],
  ['returns a login page', page],
])('retries a download when the connection %s', async (_, first) => {
  vi.useFakeTimers();
  const answers = [first, first, first, slowly(1), slowly(1), slowly(1)];
  vi.stubGlobal('fetch', async (_url: string, { signal }: { signal: AbortSignal }) => answers.shift()!(signal));
  const requests = new Requests();
  const files = ['a.js', 'b.js', 'c.js'].map((url) => requests.get({ url, priority: 0 }));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await Promise.all(files)).toEqual(files.map(() => new Uint8Array([1])));
});

it('keeps waiting for slow files as long as any of them receives data', async () => {
  vi.useFakeTimers();
  const fetch = vi.fn(async (url: string, { signal }: { signal: AbortSignal }) => {
    if (url === 'b.js') await new Promise((resolve) => setTimeout(resolve, 90_000));
    signal.throwIfAborted();
    return slowly(url === 'b.js' ? 1 : 6)(signal);
  });
  vi.stubGlobal('fetch', fetch);
  const requests = new Requests();
  const files = ['a.js', 'b.js'].map((url) => requests.get({ url, priority: 0 }));
  await vi.advanceTimersByTimeAsync(120_000);
  expect((await Promise.all(files)).map((file) => file?.length)).toEqual([6, 1]);
  expect(fetch).toHaveBeenCalledTimes(2);
});
