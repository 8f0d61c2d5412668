import { setTimeout } from 'node:timers/promises';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { clock } from '#engine/Clock';
import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { UIHelper } from '#kit/UIHelper';
import { platformHooks } from '#platform/hooks';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { Driver } from '../src/boot/driver';
import { startWorld, type World } from '../world/world';
import { startClient } from './driver/game';

/** Files and the world take their own time; the game's clock waits for them. */
async function nextFrame(): Promise<void> {
  await loader.idle();
  clock.step(1000 / 60);
  await setTimeout(1);
}

const driver = new Driver(nextFrame);
const opened = vi.fn();
let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startWorld({ port: 0 });
  await startClient(world);
  platformHooks.openFirstView = opened;
});
afterAll(() => world.close());

async function until(holds: () => boolean): Promise<void> {
  for (let frame = 0; !holds(); frame++) {
    if (frame === 2000) throw new Error(`${holds} does not come true. Open: ${driver.views()}`);
    await nextFrame();
  }
}

async function enterAs(name: string): Promise<void> {
  await driver.type('inputUsername', name);
  await driver.type('inputPassword', 'petals');
  await driver.tap('labReg');
  await until(() => Object.hasOwn(world.store.data.accounts, name));
  await driver.tap('btnLogin');
  await until(() => driver.views().join() === 'LoginView');
  if (!UserLocalStore.getAgreeStatementCheck()) await driver.tap('check');
  await driver.tap('btnLogin');
  await until(() => opened.mock.calls.length > 0);
  opened.mockClear();
}

it('leads a player in, through a lost connection, out, and the next one in', async () => {
  await driver.tap('btnOk');
  await enterAs('alin');
  const first = GlobalData.player.playerId;
  expect(driver.views()).toEqual([]);

  world.players.get(first)!.connection!.close();
  await until(() => SocketMgr.it.netStatus === ENetStatus.Reopening);
  const held = SocketMgr.it.send(CmdCode.ItemList);
  await until(() => SocketMgr.it.netStatus === ENetStatus.Open);
  expect(await held).toBeDefined();

  GameMgr.it.forceExitGame();
  expect([GlobalData.isNew, ItemProxy.re.getItemVOs()]).toEqual([true, []]);
  await enterAs('bela');
  expect(GlobalData.player.playerId).not.toBe(first);
});

it('fifty dialogs leave nothing behind', async () => {
  const open = async (): Promise<void> => {
    UIHelper.showCommonTipsView('花开了');
    await driver.tap('btnConfirm');
    await until(() => driver.views().length === 0);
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
