import { expect, it, vi } from 'vitest';
import type { Image } from '#engine/ui/Image';
import { BuildingProxy } from '#features/business/building/BuildingProxy';
import { bloomingEffects, shopForFlower } from '#features/business/building/FlowerRules';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { totalIncome } from '#features/business/building/world/buildings';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import { DAY } from '#world/Clock';
import { flowerIncomeBonus } from '#world/kit/flowers';
import { grant } from '#world/kit/goods';
import { requirePlayer } from '#world/kit/people';
import { advanceToMondayNoon } from '#world/testing/past';
import { Customers } from './Customers';
import type { IndustryScene } from './createRoomClass';

const BOUTIQUE = 1;
const ROSE = 200127;
const HALF_HOUR = 1_800_000;

const { world, player } = await startTestGame(advanceToMondayNoon);
await BuildingProxy.re.sendUnlockIndustry(BOUTIQUE);
await driver.sees('BuildingBuySucDialog');
await driver.closeView('BuildingBuySucDialog');

/** Number of flowers visible in the shop. */
function vases(view: 'IndustryMain' | 'IndustryViewOthers'): number {
  const scene = ViewMgr.it.getMediator(view)!.ui.panel.getChildAt(0) as IndustryScene;
  return scene.flowerBox.children.filter((image) => image.name !== '' && (image as Image).skin).length;
}
/** Money per minute on the client. The local server must compute the same. */
function income(): number {
  const client = FightUtil.getBuildingTotalDollarProfit();
  expect(totalIncome(player)).toBe(client);
  return client;
}

it("adds income for a friend's rose until the rose wilts", async () => {
  await driver.open('IndustryMain', [BOUTIQUE]);
  const seen = [[income(), vases('IndustryMain')]];
  for (let roses = 1; roses <= 3; roses++) {
    world.clock.advance(HALF_HOUR);
    await syncServerTime();
    await driver.sees('IndustryGiveFlowerTips');
    await driver.closeView('IndustryGiveFlowerTips');
    await driver.advance(1100);
    expect(IndustryProxy.re.getFlowerInfoVO().getRecords()).toHaveLength(roses);
    seen.push([income(), vases('IndustryMain')]);
  }
  expect(seen).toEqual([
    [600, 0],
    [618, 1],
    [636, 2],
    [636, 2],
  ]);
});

it('lets the player give a friend one flower a day', async () => {
  await driver.tap('btnFlower');
  await driver.sees('IndustryGiveFlower');
  const [{ playerId } = { playerId: 0 }] = IndustryProxy.re.getFlowerInfoVO().getRecords();
  await driver.tap('list/0/btnAction');
  await driver.sees('IndustryViewOthers');
  const shop = ViewMgr.it.getMediator('IndustryViewOthers')!.getArgs()[1];
  expect([vases('IndustryViewOthers'), flowerIncomeBonus(requirePlayer(world, playerId), shop)]).toEqual([0, 0]);
  // Customers must also walk in the friend's shop while the player's own shop is still open behind it.
  const room = ViewMgr.it.getMediator('IndustryViewOthers')!.ui.panel.getChildAt(0)!;
  const customers = room.findScript(Customers)!;
  await driver.until(() => customers.people.some(({ y }) => y > 300));
  await driver.tap('btnGive');
  await driver.until(() => vases('IndustryViewOthers') === 1);
  expect(flowerIncomeBonus(requirePlayer(world, playerId), shop)).toBe(300);
  grant(player, [{ id: ROSE, count: 1 }]);
  await expect(IndustryProxy.re.sendBuildingFlowerSend(playerId, shop, ROSE)).rejects.toBeDefined();
  // The button for giving a flower is enabled again after midnight, even if the view stayed open.
  const button = (): Promise<string> => driver.text('btnGive');
  expect(await button()).toBe(Language.givenToday);
  await skipToMidnight(world);
  expect(await button()).toBe(Language.giveFlower);
  await driver.closeView('IndustryViewOthers');
  await driver.closeView('IndustryGiveFlower');
});

it('opens one dialog for flowers from several friends, but none during the tutorial', async () => {
  await driver.open('IndustryMain', [BOUTIQUE]);
  const opened = vi.spyOn(ViewMgr.it, 'push');
  const tips = vi.spyOn(gameHooks, 'showTips');
  const guided = vi.spyOn(gameHooks, 'isGuided').mockReturnValue(true);
  world.clock.leap(DAY);
  await driver.until(() => tips.mock.calls.length > 0);
  expect(opened).not.toHaveBeenCalled();
  guided.mockRestore();
  world.clock.leap(DAY);
  await driver.sees('IndustryGiveFlowerTips');
  await driver.advance(1000);
  const friends = IndustryProxy.re.getFlowerInfoVO().getRecords();
  expect(friends).toHaveLength(3);
  expect([opened.mock.calls.length, tips.mock.calls.length]).toEqual([1, 2]);
  const names = ViewMgr.it.getMediator('IndustryGiveFlowerTips')!.ui.lblName.text.split('、');
  expect(names.sort()).toEqual(friends.map(({ playerName }) => playerName).sort());
});

it("counts only the best flowers in bloom, up to the shop's limit", () => {
  const effects: Record<number, number> = { 1: 500, 2: 800, 3: 500, 4: 300, 5: 900 };
  const gifts = [1, 2, 3, 4, 5].map((id) => ({ playerId: id, flowerRefId: id, sendTime: id === 5 ? 0 : 1000 }));
  const flowerOf = (kind: number) => ({ addEffect: `1_${effects[kind]}`, duration: 60 });
  expect(bloomingEffects(gifts, flowerOf, 3, 60_000)).toEqual([800, 500, 500]);
});

it.each([
  ['first unlocked shop with room', [1, 2, 3], [2, 3], 2],
  ['no shop if one is locked and the others are full', [1, 2], [], 0],
  ['first shop if all are unlocked and full', [1, 2, 3], [], 1],
])('selects the shop for a new flower: %s', (_, open, withRoom, shop) => {
  expect(
    shopForFlower(
      [1, 2, 3],
      (id) => open.includes(id),
      (id) => withRoom.includes(id),
    ),
  ).toBe(shop);
});
