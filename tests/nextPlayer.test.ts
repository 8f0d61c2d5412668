import { inspect } from 'node:util';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { AppFacade } from '#framework/facade/AppFacade';
import type { BaseProxy } from '#framework/facade/BaseProxy';
import { GameMgr } from '#platform/procedure/GameMgr';
import { startWorld, type World } from '../world/world';
import { enter, logIn } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

let world: World;

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  world = await startWorld({ port: 0 });
  await startClient(world);
});
afterAll(() => world.close());

const inCity = (): Promise<unknown> => driver.until(() => driver.views().join() === 'MainCityView');

/** What a proxy holds. */
const held = (proxy: BaseProxy): string => inspect(proxy, { depth: 5 });

/** Remembers for each player what she was told. */
const BY_PLAYER = ['FuncOpenProxy'];

/** The proxies that hold something which a new one doesn't. */
const used = (): string[] =>
  AppFacade.it.allProxies
    .filter((proxy) => {
      const Type = proxy.constructor as new (name: string) => BaseProxy;
      return !BY_PLAYER.includes(proxy.proxyName) && held(proxy) !== held(new Type(proxy.proxyName));
    })
    .map(held);

it('leaves nothing of one player for the next', async () => {
  await enter(driver, 'alin');
  await inCity();
  await PlayerProxy.re.requestActiveDesignation(140001);
  await PlayerProxy.re.sendPlayerSaveTempData('INVEST_GIFT', '1');
  await CommonProxy.re.sendPlayerAppendInfoSave('SuperCard', '1');
  await ItemProxy.re.sendItemUse(200301, 1);
  GameMgr.it.forceExitGame();
  await driver.settle();
  expect(used()).toEqual([]);

  await logIn(driver, 'bela');
  await inCity();
  expect([CommonProxy.re.getValue('SuperCard'), PlayerProxy.re.getDesignationInfo(140001)?.active]).toEqual([
    null,
    false,
  ]);
});

it('pays anew after midnight, also to who stays', async () => {
  await driver.open('IdentityPreView');
  await driver.tap('boxDailyReward');
  await driver.until(() => !GlobalData.player.dailyReward);
  world.clock.advance(86_400_000);
  await driver.until(() => GlobalData.player.dailyReward);
});
