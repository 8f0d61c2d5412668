import { afterEach, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { LoginGameProxy } from './LoginGameProxy';

afterEach(() => {
  vi.restoreAllMocks();
  SocketMgr.it.netStatus = ENetStatus.Idle;
});

it.each([
  ['no responses', false, [90]],
  ['slow responses', true, []],
])('reconnects only after two unanswered heartbeats: %s', async (_, isHeard, expected) => {
  SocketMgr.it.netStatus = ENetStatus.Open;
  let answer = () => {};
  vi.spyOn(SocketMgr.it, 'send').mockImplementation(
    () => new Promise<any>((resolve) => (answer = () => resolve({ systemStamp: 1 }))),
  );
  const lost: number[] = [];
  let seconds = 0;
  vi.spyOn(SocketMgr.it, 'loseLine').mockImplementation(() => void lost.push(seconds));
  const proxy = new LoginGameProxy('LoginGameProxy');
  proxy.startSyncServerTime();
  for (seconds = 10; seconds <= 120; seconds += 10) {
    clock.step(10_000);
    if (isHeard && seconds % 30 === 20) answer();
    await new Promise(setImmediate);
  }
  proxy.clear();
  expect(lost).toEqual(expected);
});
