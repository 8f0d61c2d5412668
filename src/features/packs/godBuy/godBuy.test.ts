import { expect, it } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { totalIncome } from '#features/business/building/world/buildings';
import { TempleProxy } from '#features/business/temple/TempleProxy';
import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { TempleUtils } from '#features/business/temple/TempleUtils';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { raiseLevel } from '#features/town/funcOpen/world/levels';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { GameMgr } from '#platform/procedure/GameMgr';
import { driver } from '#tests/driver/headless';
import { closeViewsAbove, enableSandboxPay, startTestGame } from '#tests/driver/play';
import { grant, ownedCount } from '#world/kit/goods';
import { setStartLevel } from '#world/testing/past';

const INCENSE = 100098;
const [CHRYSANTHEMUM, PEONY] = [4, 5];
const [FIRST, SECOND] = [5141, 5142];

const { player } = await startTestGame((world) => {
  setStartLevel(world, 17);
  enableSandboxPay(world);
});

const icons = (): boolean[] => [FIRST, SECOND].map((refId) => MainCityIconCustomChecker.isShowIcon({ refId }));
const hasBadge = (fnId: number): boolean => RPMgr.isShow(`RP_${fnId}`);

it('shows the badge of a god pack until the player opens the pack', async () => {
  expect(hasBadge(FIRST)).toBe(false);
  raiseLevel(player, 'level', 22);
  await driver.until(() => hasBadge(FIRST));
  await closeViewsAbove('MainCityView');
  expect(icons()).toEqual([true, false]);
  await driver.open('GodBuyMain');
  await driver.until(() => !hasBadge(FIRST));
  expect([await driver.text('lbTitle'), await driver.text('btnBuy')]).toEqual(['菊花神礼', '¥68购买']);
});

it("states a god's maximum bonuses in the design table of god packs", () => {
  const { it: refs } = TempleRefMgr;
  for (const { godId, desc1, desc2 } of refs.getBuyRefs()) {
    const lines = TempleUtils.allPropDesc(godId, refs.getMaxLv(godId), refs.getMaxStage(godId), false);
    expect(lines).toContainEqual(['伙伴耐心', `${desc1}`, '']);
    expect(refs.getSkillRefs(godId).at(-1)!.makeMoneySpeedRate).toBe(desc2 * 100);
  }
});

it("hides the icon of a pack that isn't on sale yet", async () => {
  const [, second] = TempleRefMgr.it.getBuyRefs();
  const OTHER = 5149;
  Object.assign(second!, { functionId: OTHER });
  await TempleProxy.re.sendFiveGodsDirectBuyInfo();
  expect(MainCityIconCustomChecker.isShowIcon({ refId: OTHER })).toBe(false);
  Object.assign(second!, { functionId: SECOND });
});

it("unlocks a god after the player has paid for the god's pack", async () => {
  const [incense, income] = [ownedCount(player, INCENSE), totalIncome(player)];
  await driver.tap('btnBuy');
  await driver.sees('ItemRewardDialog');
  // Reconnect: on phones, the connection often breaks during a payment.
  await GameMgr.it.refreshGame();
  await driver.settle();
  expect(driver.views()).not.toContain('GodBuyTip');
  await driver.closeView('ItemRewardDialog');
  await driver.sees('GodBuyTip');
  await driver.until(() => TempleProxy.re.getInfo(CHRYSANTHEMUM)!.unlock);
  expect(driver.views()).not.toContain('GodBuyMain');
  expect(ownedCount(player, INCENSE) - incense).toBe(600);
  expect(totalIncome(player)).toBeGreaterThan(income);
  expect(FightUtil.getBuildingTotalDollarProfit()).toBe(totalIncome(player));
  // The next pack (2) isn't on sale before the server's third day, so the icons of both god packs are hidden.
  expect([TempleProxy.re.getBuyInfo()!.curRefId, icons()]).toEqual([2, [false, false]]);
  await driver.tap('btnOK');
  await driver.sees('TempleMain');
});

it('offers no pack for a god that was unlocked with incense', async () => {
  const { re } = TempleProxy;
  grant(player, [{ id: INCENSE, count: 600 }]);
  await re.sendFiveGodsUnlock(PEONY);
  await driver.until(() => re.getBuyInfo()!.curRefId === 0);
});
