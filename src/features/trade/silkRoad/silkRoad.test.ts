import { beforeEach, expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { syncServerTime } from '#framework/time/syncServerTime';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { DAY, HOUR } from '#world/Clock';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { computeRanking } from '#world/kit/ranks';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { silkRoadBadge } from './badges';
import { SilkRoadProxy } from './SilkRoadProxy';
import { caravanOf, ENERGY, MONEY, profitRecords, SILK_COIN } from './world/caravan/caravan';
import { roadEventVOs } from './world/caravan/events';

const [FLOWERS, TEA, SEA] = [1, 2, 6];
const [DEW, PEARL] = [212303, 212318];
const FOOD = 200152;

const { player, world } = await startTestGame((one) => {
  advanceToMondayNoon(one, 21);
  setStartLevel(one, 24);
});
const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});
const shownTips = (): string[] => tips.mock.calls.map(([tip]) => `${tip}`);

const top = (): string | undefined => driver.views().at(-1);
async function sees(view: string): Promise<void> {
  await driver.sees(view);
  await driver.settle();
}
const own = () => caravanOf(player);
const setEnergy = (count: number): void => {
  deduct(player, [{ id: ENERGY, count: ownedCount(player, ENERGY) }]);
  if (count > 0) grant(player, [{ id: ENERGY, count }]);
};

beforeEach(async () => {
  while (driver.views().length > 1) await driver.closeView(top()!);
  tips.mockClear();
});

async function toRoad(): Promise<void> {
  await driver.open('SilkRoadMainView');
  await sees('SilkRoadMainView');
}

/** Sends the caravan to a town. Confirms the hint about free cargo space, and then the departure. */
async function travel(city: number): Promise<void> {
  const here = own().city;
  await driver.tap(`boxCities/${city - 1}`);
  for (const question of [Language.w263, Language.w97]) {
    await sees('CommonAlertDialog');
    expect(await driver.text('htmlContent')).toContain(question.split('{0}')[0]);
    await driver.tap('btnConfirm');
    await driver.until(() => top() !== 'CommonAlertDialog');
  }
  // After the departure, the previous town must no longer show the hint that the caravan has free space.
  await waitForText('lblDesc1', Language.w269[0]!);
  expect(await driver.text(`boxCities/${here - 1}`)).not.toContain('还能装货哦');
}

it("shows last week's best caravan traders once a week", async () => {
  await driver.open('SilkRoadMainView');
  await sees('SilkRoadPunchDialog');
  expect(await driver.text('lblTime')).toMatch(/^\d{4}-\d\d-\d\d-\d{4}-\d\d-\d\d$/);
  await driver.tap('btnRank');
  await sees('SilkRankDialog');
  // Both weeks have a ranking. The player isn't ranked yet.
  expect(await driver.text('tab')).toBe(`${Language.w27}\n${Language.w28}`);
  expect(await driver.text('own/lbPlace')).toBe('-');
  // Scrolling to the end loads the next page, until the list is complete.
  const places = (): number => SilkRoadProxy.re.getRankInfos(false).length;
  const first = places();
  for (let pulls = 0; pulls < 4 || places() === first; pulls++) {
    await driver.scroll('SilkRankDialog/list', 0, -5000);
    await driver.settle();
  }
  const all = places();
  expect([first, all]).toEqual([20, computeRanking(player, () => 1).length - 1]);
  await driver.closeView('SilkRankDialog');
  await driver.closeView('SilkRoadMainView');
  await toRoad();
});

it('sells goods in the next town for the displayed price', async () => {
  await toRoad();
  await driver.tap(`boxCities/${FLOWERS - 1}`);
  await sees('ExchangeDialog');
  for (let bought = 1; bought <= 5; bought++) {
    await driver.tap('listItem/2/btn');
    await driver.until(() => SilkRoadProxy.re.countOf(DEW) === bought);
  }
  await driver.settle();
  expect(await driver.text('lblCurNum')).toBe('5');
  // A town pays less for its own goods than they cost, so nothing can be sold at a profit.
  await driver.tap('btn');
  expect(shownTips().at(-1)).toBe(Language.w98);
  await driver.tap('btnStart');
  await sees('SilkRoadMainView');
  expect(await driver.text('btnExit')).toBe('先不走');

  await travel(TEA);
  await sees('ExchangeDialog');
  expect(own().city).toBe(TEA);
  expect(shownTips()).toContain(StringUtil.format(Language.w108, '茶山'));
  await driver.tap('tab/1');
  await driver.settle();
  const [promised, before] = [Number(await driver.text('lblCost')), ownedCount(player, MONEY)];
  await driver.tap('btn');
  await closeRewardDialog();
  expect(ownedCount(player, MONEY) - before).toBe(promised);
  expect(own().items).toEqual([]);
});

it('updates the displayed prices when they change with the hour', async () => {
  await toRoad();
  await driver.tap(`boxCities/${own().city - 1}`);
  await sees('ExchangeDialog');
  const before = await driver.text('listItem/2/lblCost');
  world.clock.advance(2 * HOUR);
  await syncServerTime();
  await driver.until(() => world.clock.now() % DAY > 0);
  await expect.poll(() => driver.settle().then(() => driver.text('listItem/2/lblCost'))).not.toBe(before);
});

it('refreshes an outdated price instead of buying the good', async () => {
  await toRoad();
  await driver.tap(`boxCities/${own().city - 1}`);
  await sees('ExchangeDialog');
  const now = await driver.text('listItem/0/lblCost');
  // Simulate outdated prices, as if the client had missed the hourly change.
  const known = SilkRoadProxy.re.getCityInfo(own().city)!.itemInfo[0]!;
  for (const price of known.priceInfo) price.basePrice = 1000;
  const before = ownedCount(player, MONEY);
  await driver.tap('listItem/0/btn');
  await driver.until(() => SilkRoadProxy.re.getCityInfo(own().city)!.itemInfo[0] !== known);
  expect(await driver.text('listItem/0/lblCost')).toBe(now);
  expect(ownedCount(player, MONEY)).toBe(before);
});

it('offers food when the caravan has too little energy for a trip', async () => {
  setEnergy(1);
  await toRoad();
  await travelTired();
  await sees('ItemInfoDialog');
  expect(shownTips().at(-1)).toBe(`脚力${Language.p16}`);
  await driver.closeView('ItemInfoDialog');
  grant(player, [{ id: FOOD, count: 1 }]);
  await travelTired();
  await sees('CommonUse1Dialog');
  expect([await driver.text('lbTitle'), await driver.text('viewRes')]).toEqual([
    '丝路',
    expect.stringContaining('1/20'),
  ]);
});

async function travelTired(): Promise<void> {
  await driver.tap(`boxCities/${SEA - 1}`);
  await sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
}

it("shows a good's price in each town and over the day", async () => {
  await driver.open('PriceDialog', { itemId: PEARL });
  await sees('PriceDialog');
  expect(await driver.text('listItem/2')).toContain('珍珠');
  await expect.poll(async () => (await driver.text('listPrice')).split('\n').length).toBe(12);
  expect(await driver.text('graph/box')).toContain(Language.w109);
});

it('reloads the price dialog when the hour changes', async () => {
  await driver.open('PriceDialog', { itemId: PEARL });
  await sees('PriceDialog');
  const before = SilkRoadProxy.re.getPrice(PEARL);
  player.tell(CmdCode.HourRefreshBc, { hour: 13 });
  await driver.until(() => SilkRoadProxy.re.getPrice(PEARL) !== before);
});

const meet = (eventRefId: number): void => {
  own().today.events.push({ eventUniqueId: `met ${eventRefId}`, eventRefId, playerLevel: 24 });
  player.tell(CmdCode.SilkRoadEventBc, { events: roadEventVOs(player) });
};

it('removes each kind of road event when the player completes it or gives it up', async () => {
  setEnergy(0);
  own().today.events = [];
  grant(player, [{ id: SILK_COIN, count: 100 }]);
  await toRoad();
  const isLit = (): boolean => RPMgr.isShow(silkRoadBadge.path());
  // Even without events, the badge is visible if the energy is enough for the whole road: at least 6.
  for (const energy of [5, 6, 5]) {
    setEnergy(energy);
    await driver.until(() => isLit() === energy >= 6);
  }
  for (const [event, view, deal] of [
    [1, 'EventSelectDialog', ['listOption/1']],
    [4, 'EventSendDialog', ['item', 'listTalent/0', 'btn']],
    [5, 'EventShopDialog', ['btnBuy']],
    [7, 'EventDiceDialog', ['boxBig', 'btnDice']],
  ] as const) {
    meet(event);
    await driver.until(isLit);
    await driver.tap('boxEvents/0/btn');
    await sees(view);
    await driver.until(() => !isLit());
    for (const control of deal) {
      await driver.settle();
      await driver.tap(control);
    }
    await closeRewardDialog();
    expect(own().today.events).toEqual([]);
    while (top() !== 'SilkRoadMainView') await driver.closeView(top()!);

    meet(event);
    await driver.tap('boxEvents/0/btn');
    await sees(view);
    await driver.tap('btnGiveUp');
    await sees('SilkRoadMainView');
    expect(own().today.events).toEqual([]);
  }
});

it('closes event dialogs at midnight, except for the result of a dice game', async () => {
  grant(player, [{ id: SILK_COIN, count: 100 }]);
  await toRoad();
  const midnight = (): void => {
    own().today.events = [];
    player.tell(CmdCode.SilkRoadEventBc, { events: [] });
  };
  meet(4);
  await driver.tap('boxEvents/0/btn');
  await sees('EventSendDialog');
  await driver.tap('item');
  await sees('TalentAppointmentDispatchDialog');
  midnight();
  await sees('SilkRoadMainView');
  meet(7);
  await driver.tap('boxEvents/0/btn');
  await sees('EventDiceDialog');
  await driver.tap('boxBig');
  await driver.tap('btnDice');
  await closeRewardDialog();
  midnight();
  await driver.settle();
  expect(top()).toBe('EventDiceDialog');
});

it('stops automatic trading with a reason when the energy is used up', async () => {
  setEnergy(4);
  await driver.open('SilkRoadAutoDialog');
  await sees('SilkRoadAutoDialog');
  await driver.tap('btnStart');
  await driver.until(() => ownedCount(player, ENERGY) === 0);
  await waitForText('btn', Language.c129);
  expect(await driver.text('panel')).toContain(Language.zz96);
  // If the energy is used up, the button only shows a hint.
  await driver.tap('btn');
  expect(shownTips().at(-1)).toBe(Language.w268);
});

it('keeps no nodes or textures for automatic trades outside the visible list', async () => {
  setEnergy(200);
  await driver.open('SilkRoadAutoDialog');
  await sees('SilkRoadAutoDialog');
  await driver.tap('btnStart');
  const after = async (energy: number) => {
    while (ownedCount(player, ENERGY) > energy) await driver.advance(200);
    await driver.settle();
    const { nodes, textures } = driver.counts();
    return { nodes, textures };
  };
  const few = await after(150);
  const many = await after(10);
  // Only visible rows have nodes. Rows with more goods have more nodes, so allow for a difference.
  expect(many.nodes).toBeLessThan(few.nodes * 1.5);
  expect(many.textures).toBeLessThan(few.textures * 1.5);
});

it('ends the automatic trade with a reason when the server refuses a step', async () => {
  setEnergy(4);
  await driver.open('SilkRoadAutoDialog');
  await sees('SilkRoadAutoDialog');
  player.record.level = 23;
  await driver.tap('btnStart');
  await waitForText('btn', Language.c129);
  player.record.level = 24;
  expect(await driver.text('panel')).toContain(Language.caravanHeld);
  expect(ownedCount(player, ENERGY)).toBe(4);
});

it('clears the open weekly ranking when a new week begins', async () => {
  profitRecords(player).profits[world.clock.weekOf()] = 10 ** 9;
  await driver.open('SilkRankDialog');
  await waitForText('own/lbPlace', '1');
  await skipToMidnight(world, 7 - new Date(world.clock.dateOf()).getUTCDay() + 1);
  await waitForText('own/lbPlace', '-');
  expect(ViewMgr.it.getMediator('SilkRankDialog')!.ui.boxLeader.visible).toBe(false);
});
