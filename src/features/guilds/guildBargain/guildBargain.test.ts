/*
 * Drives the guild bargain's view and proxy in a headless client against a fake server. Before
 * each test a bargain without cuts is loaded into `GuildBargainProxy` and opened in the view. The
 * tests then push broadcasts with `server.tell` or prepare replies with `server.answer`, and read
 * the result from the labels through `shown`. A reply has to be prepared before the request or tap
 * that needs it.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { DressProxy } from '#features/wardrobe/dress/DressProxy';
import { Day, Second } from '#framework/constants';
import { registerProxies } from '#framework/facade/BaseProxy';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { CmdGuildBargainActivityVO, CmdPlayerVO } from '#protocol/net';
import { connectFakeServer, type FakeServer } from '#tests/driver/connectFakeServer';
import { driver } from '#tests/driver/headless';
import { setUpViews } from '#tests/driver/setUpViews';
import type { GuildBargainViewUI } from '#ui/guildBargain/GuildBargainView';
import { GuildBargainProxy } from './GuildBargainProxy';

const [VIEW, ME] = ['LocalGuildBargainView', 7] as const;
const START = TimerUtils.serverTime;
const cut = (playerId: number, count: number) => ({ playerId, playerName: `掌柜${playerId}`, count });
const bargain = (...info: ReturnType<typeof cut>[]) => ({ startTime: START, buy: false, info });

let server: FakeServer;
/**
 * Reads the view afresh at each call: current price, number of cuts, button text, whether the
 * button is disabled, and the top row of the list. The last is undefined while nobody has haggled.
 */
const shown = () => {
  const { lbCurPrice, lbNum, lbBuy, imgBuy, list } = ViewMgr.it.getMediator(VIEW)!.view as GuildBargainViewUI;
  const first = list.getItem(0) as { name: string } | null;
  return [lbCurPrice.text, lbNum.text, lbBuy.text, imgBuy.disabled, first?.name];
};

beforeAll(setUpViews);
beforeEach(async () => {
  ViewMgr.it.popAll();
  server = connectFakeServer();
  // `GuildBargainDialog` dresses the player's model with these clothes when it opens, so an empty
  // outfit is enough here.
  vi.spyOn(DressProxy.prototype, 'getDressClothes').mockReturnValue([]);
  registerProxies([ItemProxy, GuildBargainProxy, DressProxy]);
  GlobalData.player = new PlayerData(new CmdPlayerVO({ playerId: ME, guildId: 1 } as never));
  server.answer(CmdCode.GuildBargainActivityInfo, { infos: [bargain()] });
  await GuildBargainProxy.re.sendGuildBargainInfoActivityReqMsg();
  ViewMgr.it.push(VIEW, [new CmdGuildBargainActivityVO(bargain() as never)]);
  await driver.settle();
});

it('lowers the price of a guild bargain whenever a member haggles', async () => {
  expect(shown()).toEqual(['300', '0', '砍一刀', false, undefined]);
  // The cuts add up to 12 + 20 = 32, so the price falls from 300 to 268. Player 3 leads the list
  // because of the larger cut, although player 2 comes first in the message.
  server.tell(CmdCode.GuildBargainActivityBc, { info: bargain(cut(2, 12), cut(3, 20)) });
  expect(shown()).toEqual(['268', '2', '砍一刀', false, '1.掌柜3']);
  // The reply includes the player's own cut of 18, which brings the price to 250 and turns the
  // button from haggling to buying.
  server.answer(CmdCode.GuildBargainActivity, { startTime: START, info: [cut(2, 12), cut(3, 20), cut(ME, 18)] });
  await driver.tap('imgBuy');
  await driver.until(() => driver.views().includes('GuildBargainDialog'));
  expect(shown()).toEqual(['250', '3', '购买', false, '1.掌柜3']);
  server.answer(CmdCode.GuildBargainActivityBuy, { startTime: START });
  await GuildBargainProxy.re.sendGuildBargainActivityBuyReqMsg(START);
  expect(shown().slice(2, 4)).toEqual(['已拥有', true]);
});

it('lets all members buy as soon as the maximum number of members has haggled', () => {
  const full = Array.from({ length: 12 }, (_, i) => cut(10 + i, 10));
  // A broadcast about a bargain with another start time must leave the open one alone, so its cut
  // of 12 doesn't show.
  server.tell(CmdCode.GuildBargainActivityBc, { info: { ...bargain(cut(2, 12)), startTime: START + 1 } });
  expect(shown()[0]).toBe('300');
  // None of the twelve cuts is the player's, yet the button offers the purchase. The price is 300
  // - 12 * 10 = 180.
  server.tell(CmdCode.GuildBargainActivityBc, { info: bargain(...full) });
  expect(shown().slice(0, 3)).toEqual(['180', '12', '购买']);
});

it('finds a running bargain instead of one that has ended', async () => {
  const { re } = GuildBargainProxy;
  // Began a whole day ago, so its time is up although the server still lists it.
  const ended = { ...bargain(), startTime: START - Day };
  server.answer(CmdCode.GuildBargainActivityInfo, { infos: [ended] });
  await re.sendGuildBargainInfoActivityReqMsg();
  expect(re.findActivityElseFirst(ended.startTime)).toBeUndefined();
  server.tell(CmdCode.GuildBargainActivityBc, { info: bargain() });
  expect(re.findActivityElseFirst(ended.startTime)).toMatchObject({ startTime: START });
});

it('closes the purchase dialog when the bargain ends', async () => {
  // Leaves about two seconds until the end. The player's own cut is included so that tapping the
  // button opens the purchase dialog instead of haggling.
  const ending = { ...bargain(cut(ME, 18)), startTime: TimerUtils.serverTime - Day + 2 * Second };
  ViewMgr.it.popAll();
  ViewMgr.it.push(VIEW, [new CmdGuildBargainActivityVO(ending as never)]);
  await driver.settle();
  await driver.tap('imgBuy');
  await driver.sees('GuildBargainTipsDialog');
  // The view closes itself when its countdown runs out and takes the dialog with it, so no view
  // may remain.
  await driver.until(() => driver.views().length === 0);
});
