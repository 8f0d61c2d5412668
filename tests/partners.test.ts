import { expect, it } from 'vitest';
import type { ItemVO } from '#data/item/ItemVO';
import { totalIncome } from '#features/business/building/world/buildings';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import type { TalentRebuildDialog } from '#features/partners/talent/view/TalentRebuildDialog';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { grant, ownedCount } from '#world/kit/goods';
import { powerOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { logInAgain } from './driver/enter';
import { driver } from './driver/headless';
import { startTestGame } from './driver/play';
import { returnToCity } from './driver/returnToCity';

const LI = 101;
const GOLD = 100005;

let { world, player } = await startTestGame((world) => setStartLevel(world, 5));

/** Returns the partners' total power and the shops' income. Fails if the client's values differ from the server's. */
async function powerAndIncome(): Promise<{ power: number; income: number }> {
  await driver.settle();
  const now = { power: FightUtil.getTotalTalentPower(), income: FightUtil.getBuildingTotalDollarProfit() };
  expect(now).toEqual({ power: powerOf(player), income: totalIncome(player) });
  return now;
}

it('updates power and income after each upgrade and reset of a partner', async () => {
  grant(player, [
    { id: GOLD, count: 5000 },
    { id: 300_101, count: 20 },
  ]);
  const before = await powerAndIncome();
  await driver.open('IndustryMain', [1]);
  await driver.tap('btnSettle');
  await driver.tap('btnAuto');
  const seated = await powerAndIncome();
  expect(seated.income).toBeGreaterThan(before.income);
  await driver.closeView('IndustryMain');

  await driver.open('TalentBattleInfoDialog', [LI]);
  await driver.tap('btnLevelUp');
  const raised = await powerAndIncome();
  expect(raised.power).toBeGreaterThan(seated.power);
  expect(raised.income).toBeGreaterThan(seated.income);
  await driver.tap('btnFurtherEducation');
  await driver.tap('btnFurther');
  expect((await powerAndIncome()).power).toBeGreaterThan(raised.power);
  await driver.closeView('TalentFurtherDialog');

  // The line-up can't be empty: add a second partner before Li leaves it.
  grant(player, [{ id: 109, count: 1 }]);
  await driver.until(() => driver.views().includes('TalentGetDialog'));
  await driver.closeView('TalentGetDialog');
  await TalentProxy.re.sendTalentOnBattle(109, true);
  await driver.until(() => !driver.views().includes('TalentBattleInfoDialog'));
  await driver.open('TalentBattleInfoDialog', [LI]);
  await driver.tap('btnUnBattle');
  await driver.until(() => driver.views().at(-1) === 'TalentRebuildDialog');
  const { ui } = ViewMgr.it.getMediator('TalentRebuildDialog') as TalentRebuildDialog;
  const [gold] = ui.listItem.array as ItemVO[];
  const had = ownedCount(player, GOLD);
  await driver.settle();
  await driver.tap('btnSuc');
  await driver.until(() => TalentProxy.re.getTalentInfoVO(LI)!.level === 1);
  expect(ownedCount(player, GOLD)).toBe(had + gold!.count);
  await powerAndIncome();
});

it("restores a partner's level, star and assignments after a new login", async () => {
  await driver.until(() => driver.views().at(-1) === 'ItemRewardDialog');
  await driver.closeView('ItemRewardDialog');
  await driver.open('TalentBattleInfoDialog', [LI]);
  await driver.tap('btnLevelUp');
  await driver.settle();
  await driver.tap('btnOnBattle');
  await driver.until(() => !driver.views().includes('TalentBattleInfoDialog'));
  const look = (): unknown[] => {
    const { level, starRefId, onBattle } = TalentProxy.re.getTalentInfoVO(LI)!;
    return [level, starRefId, onBattle, TalentProxy.re.getTalentVOsByBuildRefId(1).length];
  };
  const [left, value] = [look(), await powerAndIncome()];
  expect(left).toEqual([2, 1, true, 2]);
  GameMgr.it.forceExitGame();
  await driver.settle();
  await logInAgain(driver);
  await returnToCity(driver);
  player = [...world.online()][0]!;
  expect([look(), await powerAndIncome()]).toEqual([left, value]);
});

it('leaks no nodes, listeners or textures while the player browses partners', async () => {
  const leaf = async (steps: number): Promise<void> => {
    for (let i = 0; i < steps; i++) await driver.tap('btnRight');
    await driver.settle();
  };
  await driver.open('TalentBattleInfoDialog', [LI]);
  await leaf(2);
  const before = Object.values(driver.counts());
  await leaf(50);
  const grown = Object.values(driver.counts()).map((count, i) => count - before[i]!);
  // Allow a few more objects than before: the animated street behind the view changes their number.
  expect(Math.max(...grown)).toBeLessThan(10);
});
