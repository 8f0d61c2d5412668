import { beforeEach, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { NetLog } from '../log/loggers';
import { resetSingleton } from '../singleton';
import { TimerManager } from '../time/TimerManager';
import { Http } from './Http';

let answers: ((text: string, status?: number) => void)[];
let failures: (() => void)[];
const fetched = vi.fn();

beforeEach(() => {
  answers = [];
  failures = [];
  fetched.mockReset().mockImplementation(
    (_url: string, { signal }: RequestInit) =>
      new Promise((resolve, reject) => {
        answers.push((text, status = 200) => resolve(new Response(text, { status })));
        failures.push(() => reject(new TypeError('offline')));
        signal!.addEventListener('abort', () => reject(signal!.reason));
      }),
  );
  vi.stubGlobal('fetch', fetched);
  vi.spyOn(NetLog, 'info').mockImplementation(() => {});
  Http.reset();
  Http.init();
});

/** Outcome of a promise: "open" while it is pending, the value as text, or the name of the error. */
async function state(promise: Promise<unknown>): Promise<unknown> {
  let outcome = 'open';
  promise.then(
    (value) => (outcome = String(value)),
    (reason) => (outcome = reason.name),
  );
  await new Promise(setImmediate);
  return outcome;
}

it('posts form data that includes the product code', async () => {
  const body = { a: '1&b=2 +', n: 7 };
  const reply = Http.post('/x', body);
  answers[0]!('{"code":1}');
  expect(await reply).toEqual({ code: 1 });
  expect(fetched.mock.calls[0]).toMatchObject(['/x', { method: 'POST', body: 'a=1%26b%3D2%20%2B&n=7&productCode=qv' }]);
  expect(body).toHaveProperty('productCode', 'qv');
});

it.each([
  ['an empty response', () => answers[0]!(''), 'undefined'],
  ['a response that is not JSON', () => answers[0]!('<html>'), 'NetRefusal'],
  ['a server error', () => answers[0]!('{}', 500), 'NetRefusal'],
  ['a failed connection', () => failures[0]!(), 'NetRefusal'],
])("doesn't retry a request after %s", async (_, happen, outcome) => {
  const reply = Http.post('/x');
  happen();
  // On a busy machine, reading a response can take several turns of the event loop.
  await expect.poll(() => state(reply), { timeout: 10_000 }).toBe(outcome);
  clock.step(6000);
  expect(fetched).toHaveBeenCalledOnce();
});

it('retries three times while there is no response, then rejects', async () => {
  const reply = Http.post('/x');
  for (let second = 0; second < 19; second++) clock.step(1000);
  expect(fetched).toHaveBeenCalledTimes(4);
  expect(await state(reply)).toBe('open');
  clock.step(1000);
  expect(await state(reply)).toBe('NetRefusal');
});

it("ignores the response to a timed-out attempt and uses the retry's response", async () => {
  const reply = Http.post('/x');
  clock.step(5000);
  answers[0]!('1');
  expect(await state(reply)).toBe('open');
  answers[1]!('2');
  expect(await reply).toBe(2);
});

it('ignores responses to earlier requests after a reset', async () => {
  const reply = Http.post('/x');
  Http.reset();
  answers[0]!('1');
  clock.step(6000);
  expect(await state(reply)).toBe('open');
  expect(fetched).toHaveBeenCalledOnce();
});

it('rejects an empty URL', () => expect(Http.post('')).rejects.toMatchObject({ result: 0 }));

it("corrects a wrong device clock by the time of responses, until the game server's time is known", async () => {
  resetSingleton(TimerManager);
  const noon = Date.UTC(2026, 5, 1, 4);
  const receive = async (time: number): Promise<number> => {
    fetched.mockResolvedValueOnce(new Response('', { headers: { date: new Date(time).toUTCString() } }));
    await Http.post('/x');
    return TimerManager.getServerNowTime();
  };
  expect(await receive(noon)).toBe(noon);
  expect(await receive(noon + 2000)).toBe(noon);
  TimerManager.instance.syncTime(noon + 5);
  expect(await receive(0)).toBe(noon + 5);
});
