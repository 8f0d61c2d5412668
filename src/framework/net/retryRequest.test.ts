import { expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { gameHooks } from '#framework/hooks';
import { Global } from '#framework/util/Global';
import { CmdCode } from '#protocol/codes';
import { connectFakeServer } from '#tests/driver/connectFakeServer';
import { NetRefusal } from './NetRefusal';
import { retryRequest } from './retryRequest';
import { SocketMgr } from './SocketMgr';

async function pass(seconds: number): Promise<void> {
  for (let i = 0; i < seconds; i++) {
    clock.step(1000);
    await new Promise(setImmediate);
  }
}

it('retries with growing pauses until the server grants the request', async () => {
  const ask = vi.fn().mockRejectedValueOnce(new NetRefusal(1)).mockRejectedValueOnce(new NetRefusal(1));
  const asked = async (seconds: number) => {
    await pass(seconds);
    return ask.mock.calls.length;
  };
  await retryRequest(ask);
  expect([await asked(9), await asked(1), await asked(19), await asked(60)]).toEqual([1, 2, 2, 3]);
});

it.each([
  ['after a lost connection', 0, undefined, 1],
  ['after the given number of attempts', 1, 2, 2],
  ['after six refused attempts by default', 1, undefined, 6],
])('stops retrying a request %s', async (_, result, times, asked) => {
  const ask = vi.fn().mockRejectedValue(new NetRefusal(result));
  await retryRequest(ask, times);
  await pass(900);
  expect(ask).toHaveBeenCalledTimes(asked);
});

it('shows the busy overlay only for the first attempt', async () => {
  const server = connectFakeServer();
  server.answer(CmdCode.WishTree, () => {
    throw new NetRefusal(1);
  });
  const covers = vi.spyOn(gameHooks, 'showBusy');
  Global.isShowNetLoading = true;
  await retryRequest(() => SocketMgr.it.send(CmdCode.WishTree), 2);
  await pass(10);
  Global.isShowNetLoading = false;
  expect(server.askedFor(CmdCode.WishTree)).toHaveLength(2);
  expect(covers.mock.calls).toEqual([[true], [false]]);
});
