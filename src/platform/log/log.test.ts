import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { Global } from '#framework/util/Global';
import { withoutCredentials } from './credentials';
import { getProvider } from './deviceParams';
import { formatErrorTrace } from './ErrorCatch';
import { FlumeClient } from './FlumeClient';
import { LogEvent } from './LogEvent';
import { LogVO } from './LogVO';

const posts: { url: string; records: string[] }[] = [];
let isDown = false;

beforeEach(() => {
  isDown = false;
  vi.stubGlobal('fetch', async (url: string, { body }: { body: string }) => {
    posts.push({ url, records: JSON.parse(body).map((entry: { body: string }) => entry.body) });
    return { ok: !isDown };
  });
  FlumeClient.setUrl('main', 'backup');
  // Send records that earlier tests left in the queue.
  FlumeClient.send();
  posts.length = 0;
});
afterEach(() => {
  FlumeClient.send();
  FlumeClient.setUrl('', '');
  Global.isFlumeOpen = true;
  Global.isLocal = false;
  vi.unstubAllGlobals();
});

const report = (times = 1): void => {
  for (let i = 0; i < times; i++) FlumeClient.append(new LogVO('behavior'));
};

describe('FlumeClient', () => {
  it('sends log records in batches of 20, or after ten seconds', () => {
    report(19);
    clock.step(9_000);
    expect(posts).toEqual([]);
    report();
    expect(posts.map(({ records }) => records.length)).toEqual([20]);
    report();
    clock.step(9_000);
    expect(posts).toHaveLength(1);
    clock.step(1_000);
    expect(posts).toHaveLength(2);
  });

  it('sends a failed log batch to the backup URL once, then drops it', async () => {
    isDown = true;
    report(20);
    await vi.waitFor(() => expect(posts.map(({ url }) => url)).toEqual(['main', 'backup']));
    clock.step(20_000);
    expect(posts).toHaveLength(2);
  });

  it('sends each log record at once in local mode, unless logging is off', () => {
    Global.isLocal = true;
    report(2);
    expect(posts).toHaveLength(2);
    Global.isFlumeOpen = false;
    report(20);
    FlumeClient.setUrl('', '');
    Global.isFlumeOpen = true;
    report(20);
    expect(posts).toHaveLength(2);
  });
});

describe('log record', () => {
  it('removes credentials from platform replies in the log', () => {
    const reply = { result: 2, openId: 'a', token: 'T', more: { sign: 'S', phoneNumber: '1', msg: 'ok' } };
    expect(withoutCredentials(JSON.stringify(reply))).toBe('{"result":2,"openId":"a","more":{"msg":"ok"}}');
    expect(withoutCredentials('{"token":"T"')).not.toContain('T"');
  });

  it('logs the error message even if the stack lacks it', () => {
    const error = Object.assign(new Error('no shop'), { stack: 'open@game.js:1:2' });
    expect(formatErrorTrace(error)).toBe('Error: no shop\nopen@game.js:1:2');
  });

  it('gives each new log session an id that ends with the next number', () => {
    LogEvent.generateSessionId();
    const first = LogEvent.sessionId;
    LogEvent.generateSessionId();
    const [, prefix, number] = /^(.*_)(\d+)$/.exec(first)!;
    expect(LogEvent.sessionId).toBe(prefix! + (Number(number) + 1));
  });

  it.each([
    ['中国移动 4G', 'China Mobile'],
    ['Orange', 'Orange'],
    ['', ''],
  ])('logs the mobile operator "%s" as "%s"', (operator, name) => expect(getProvider(operator)).toBe(name));
});
