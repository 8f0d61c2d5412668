import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { GlobalData } from '#data/player/GlobalData';
import { WxShareMgr } from '#features/account/share/WxShareMgr';
import { WxShareProxy } from '#features/account/share/WxShareProxy';
import { Global } from '#framework/util/Global';
import { GameMgr } from '#platform/procedure/GameMgr';
import { ownedCount } from '#world/kit/goods';
import { startTestWorld } from '#world/testing/past';
import type { World } from '#world/world';
import { enter, signUp } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

const DIAMONDS = 100002;
let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startTestWorld();
  await startClient(world);
  Global.isLocal = true;
});
afterAll(() => world.close());

const inCity = (): Promise<unknown> => driver.until(() => driver.views().join() === 'MainCityView');
const diamondsOf = (playerId: number): number => ownedCount(world.players.get(playerId)!, DIAMONDS);

async function leave(): Promise<number> {
  const { playerId } = GlobalData.player;
  GameMgr.it.forceExitGame();
  await driver.settle();
  return playerId;
}

it('rewards the inviter and the invited player', async () => {
  await enter(driver, 'alin');
  await inCity();
  const { InvitationCode } = WxShareMgr.it;
  const first = await leave();

  await signUp(driver, 'bela');
  await inCity();
  const before = diamondsOf(GlobalData.player.playerId);
  await driver.open('NativeFriendInviteView');
  await driver.tap('tab/1');
  await driver.type('lbCode', InvitationCode);
  await driver.tap('btnBind');
  await driver.until(() => WxShareMgr.it.inviter?.playerId === first);
  expect(diamondsOf(GlobalData.player.playerId)).toBeGreaterThan(before);
  expect(WxShareProxy.re.myInviterData).not.toBe('');
  await leave();

  await signUp(driver, 'cora');
  await inCity();
  expect(WxShareMgr.it.inviter).toBeNull();
  await leave();

  await signUp(driver, 'alin');
  await inCity();
  const had = diamondsOf(first);
  expect(WxShareMgr.it.invitees).toHaveLength(1);
  await driver.open('NativeFriendInviteView');
  await driver.tap('listTask/0/btnTake');
  await driver.until(() => diamondsOf(first) > had);
});
