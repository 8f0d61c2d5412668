import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { stage } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { UIHelper } from '#kit/UIHelper';
import { platformHooks } from '#platform/hooks';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { startWorld, type World } from '../world/world';
import { enter, logIn } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

const opened = vi.fn();
let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startWorld({ port: 0 });
  await startClient(world);
  platformHooks.openFirstView = opened;
});
afterAll(() => world.close());

it('leads a player in, through a lost connection, out, and the next one in', async () => {
  await enter(driver, 'alin');
  await driver.until(() => opened.mock.calls.length === 1);
  const first = GlobalData.player.playerId;
  expect(driver.views()).toEqual([]);

  world.players.get(first)!.connection!.close();
  await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Reopening);
  const held = SocketMgr.it.send(CmdCode.ItemList);
  await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Open);
  expect(await held).toBeDefined();

  GameMgr.it.forceExitGame();
  expect([GlobalData.isNew, ItemProxy.re.getItemVOs()]).toEqual([true, []]);
  await logIn(driver, 'bela');
  await driver.until(() => opened.mock.calls.length === 2);
  expect(GlobalData.player.playerId).not.toBe(first);
});

it('fifty dialogs leave nothing behind', async () => {
  const open = async (): Promise<void> => {
    UIHelper.showCommonTipsView('花开了');
    await driver.tap('btnConfirm');
    await driver.until(() => driver.views().length === 0);
    await driver.advance(1000);
  };
  const left = (): number[] => [
    clock.count,
    clock.real.count,
    EventCenter.ED.listenerCount,
    AppFacade.dsp.listenerCount,
    AppFacade.it.mediatorCount,
    stage.listenerCount,
  ];
  await open();
  const before = left();
  for (let i = 0; i < 50; i++) await open();
  expect(left()).toEqual(before);
});
