import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { waitForFirstScreen } from '#boot/waitForFirstScreen';
import { GlobalData } from '#data/player/GlobalData';
import { loader } from '#engine/load/Loader';
import { host } from '#framework/config/host';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { MathUtil } from '#framework/util/MathUtil';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { AccountManager } from '#platform/login/AccountManager';
import { GameMgr } from '#platform/procedure/GameMgr';
import { NoticeRollViewUI } from '#ui/platform/notice/NoticeRollView';
import { Clock } from '#world/Clock';
import { publishNotice } from '#world/http/notices';
import type { Player } from '#world/Player';
import { startWorld, type World } from '#world/world';
import { readResource } from '../tools/resources/readResource';
import { password } from './driver/enter';
import { startClient } from './driver/game';
import { driver } from './driver/headless';

const HOUR = 3_600_000;
const MONEY = eCURRENCY_INITIAL_TYPE.DOLLAR;

let world: World;
/** Paths of the resources that were loaded for the first screen. */
let atFirst: string[];

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Stop the server's clock, so that shops earn money only during the simulated absence.
  const now = Date.now();
  world = await startWorld({ port: 0, notices: true, clock: new Clock(() => now) });
  const shown = waitForFirstScreen();
  await startClient(world);
  await shown;
  atFirst = loader.paths;
  await driver.tap('btnOk');
});
afterAll(() => world.close());

const isOpen = (...views: string[]): Promise<void> => driver.until(() => driver.views().join() === views.join());

async function logIn(...first: string[]): Promise<void> {
  await driver.type('inputUsername', 'alin');
  await driver.type('inputPassword', password);
  for (const control of [...first, 'btnLogin']) await driver.tap(control);
  await isOpen('LoginView', 'NoticeLoginView');
}

/**
 * Closes the notices and opens the street. Has no time limit, because missing resources may have to be generated first.
 */
async function enterStreet(...controls: string[]): Promise<void> {
  await driver.closeView('NoticeLoginView');
  for (const control of [...controls, 'btnLogin']) await driver.tap(control);
  while (driver.views().includes('LoginView')) await driver.settle();
}

it('loads only one picture atlas for the first screen', async () => {
  const atlases: Record<string, string[]> = JSON.parse(String(await readResource('fileconfig.json')));
  const needed = Object.keys(atlases).filter((atlas) => atlases[atlas]!.some((path) => atFirst.includes(path)));
  expect(needed).toEqual(['res/atlas/ui/first.atlas']);
});

it('keeps the tabs and the scroll position of the login notices in sync', async () => {
  await logIn('labReg');
  await driver.settle();
  const { panelHtml, tab, boxPages } = ViewMgr.it.getMediator('NoticeLoginView')!.ui;
  await driver.tap('tab/1');
  expect(panelHtml.vScrollBar.value).toBe(Math.min(boxPages.getChildAt(1)!.y, panelHtml.vScrollBar.max));
  panelHtml.scrollTo(0, 0);
  expect(tab.selectedIndex).toBe(0);
  panelHtml.scrollTo(0, panelHtml.vScrollBar.max);
  expect(tab.selectedIndex).toBe(2);
  await enterStreet('check');
  await isOpen('MainCityView');
});

it('scrolls published news across the street', async () => {
  const bar = () => LayerMgr.it.topLayer.children.find((node) => node instanceof NoticeRollViewUI);
  const rolls = (text: string) => driver.until(() => !!bar()?.visible && bar()!.lblNotice.html.source === text);
  await rolls('欢迎来到梅街，祝掌柜生意兴隆！');
  publishNotice(world, '今晚有花灯会');
  await rolls('今晚有花灯会');
  await driver.until(() => !bar()!.visible);
});

it('shows the offline income that the server has paid', async () => {
  const player = world.players.get(GlobalData.player.playerId) as Player;
  Object.assign(player.record.features.street!, { shops: { 2: { level: 3, workers: 4 } } });
  player.record.level = 2;
  GameMgr.it.forceExitGame();
  await driver.until(() => !player.connection);
  const before = player.record.items[MONEY]!;
  world.clock.advance(2 * HOUR);
  await logIn();
  await enterStreet();
  await isOpen('MainCityView', 'NoticeActivityNoticeDialog');
  expect(await driver.text('tab')).toBe('梅街亮灯\n赚钱妙招\n每日任务');
  await driver.closeView('NoticeActivityNoticeDialog');
  await isOpen('MainCityView', 'OffLineMainDialog');
  const paid = player.record.items[MONEY]! - before;
  expect(paid).toBeGreaterThan(1000);
  expect(await driver.text('lbRewardCount')).toBe(`+${MathUtil.brief(paid)}`);
  expect(await driver.text('labTimeValue')).toBe('2/2小时');
  await driver.advance(2000);
  await driver.tap('btnOK');
  await isOpen('MainCityView');
});

it('starts automatically if an app hosts the game, but not after a logout', async () => {
  vi.spyOn(AccountManager.it, 'isHaveRole').mockReturnValue(false);
  const opens = vi.spyOn(ViewMgr.it, 'push');
  host.isMiniGame = true;
  GameMgr.it.forceExitGame();
  // Simulate a freshly opened page.
  GameMgr.it.session = 0;
  await driver.type('inputUsername', 'alin');
  await driver.type('inputPassword', password);
  await driver.tap('btnLogin');
  await driver.until(() => ViewMgr.it.getMediator('LoginView')!.ui.boxLoading.visible);
  await driver.settle();
  expect(opens).not.toHaveBeenCalledWith('NoticeLoginView', expect.anything());

  GameMgr.it.forceExitGame();
  await logIn();
  const { boxInfo, boxLoading } = ViewMgr.it.getMediator('LoginView')!.ui;
  host.isMiniGame = false;
  expect([boxInfo.visible, boxLoading.visible]).toEqual([true, false]);
});
