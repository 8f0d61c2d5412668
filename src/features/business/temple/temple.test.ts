import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { totalIncome } from '#features/business/building/world/buildings';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { ViewMgr } from '#framework/view/ViewMgr';
import { GameMgr } from '#platform/procedure/GameMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import type { TempleMainUI } from '#ui/temple/TempleMain';
import { grant } from '#world/kit/goods';
import { powerOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { RPTempleCtrl } from './badges';
import { TempleProxy } from './TempleProxy';
import { TempleRefMgr } from './TempleRefMgr';
import { sumGodBonuses } from './TempleRules';
import { TempleUtils } from './TempleUtils';

const [PLUM, PEONY] = [1, 5];
const [INCENSE, LAMPS] = [100098, 211401];
const TEA = 200305;
const LI = 101;

const { player } = await startTestGame((world) => setStartLevel(world, 15));
grant(player, [
  { id: INCENSE, count: 5000 },
  { id: LAMPS, count: 200 },
]);

const screen = (): TempleMainUI => ViewMgr.it.getMediator('TempleMain')!.view as TempleMainUI;
const statue = (): string => {
  const { imgLockBg, imgShenti } = screen().statue;
  return imgLockBg.visible ? 'veiled' : imgShenti.skin.replace(/^.*\/|\.png$/g, '');
};
/** Income of all shops per minute. Also checks that client and server calculate the same value. */
function income(): number {
  const client = FightUtil.getBuildingTotalDollarProfit();
  expect(totalIncome(player)).toBe(client);
  return client;
}
const open = (god: number) => driver.open('TempleMain', TempleRefMgr.it.getRef(god)!);

it.each([
  [PLUM, 'plum blossom'],
  [PEONY, 'peony'],
])('changes the statue and raises the income at each stage of god %i (%s)', async (god) => {
  await open(god);
  const steps = [[statue(), income()] as const];
  const note = (): unknown => steps.push([statue(), income()]);
  await driver.tap('imgLock');
  await driver.until(() => statue() !== 'veiled');
  note();
  const canRise = (): boolean => RPMgr.isShow(RPTempleCtrl.path(god, 'stage'));
  await driver.until(canRise);
  screen().tab.selectedIndex = 1;
  for (const stage of [2, 3]) {
    await driver.tap('uiStage/btnUp');
    await driver.until(() => statue().endsWith(`${stage}`));
    note();
  }
  await driver.until(() => !canRise());
  expect(steps.map(([look]) => look)).toEqual(['veiled', ...[1, 2, 3].map((stage) => `god-${god}-shenti-${stage}`)]);
  const earned = steps.map(([, money]) => money);
  expect(earned).toEqual([...new Set(earned)].sort((a, b) => a - b));
});

it("adds up the fixed and the relative income bonuses of the gods' skills", () => {
  const skill = { ...TempleRefMgr.it.getSkillRefs(PLUM)[0]!, makeMoneySpeed: 50, makeMoneySpeedRate: 400 };
  expect(sumGodBonuses([skill, undefined, { ...skill, makeMoneySpeed: 7 }])).toEqual({ money: 57, ratio: 800 });
});

it("raises the partners' power when a god levels up", async () => {
  await open(PLUM);
  const power = TalentProxy.re.getTalentPower(LI);
  for (const [level, medal] of [
    [1, 'part-1-off'],
    [2, 'part-1'],
  ] as const) {
    await driver.tap('uiLv/btnUp');
    await driver.until(() => TempleProxy.re.getInfo(PLUM)!.level === level);
    expect(screen().imgItem1.skin).toBe(`ui/temple/${medal}.png`);
  }
  expect(TalentProxy.re.getTalentPower(LI)).toBeGreaterThan(power);
  expect(TalentProxy.re.getTalentPower(LI)).toBe(powerOf(player, LI));
});

it('shows the level-up badge when the player receives the required item', async () => {
  const { it: tables } = TempleRefMgr;
  const row = tables.getLevelRef(PLUM, 2)!;
  vi.spyOn(tables, 'getLevelRef').mockReturnValue({ ...row, stageLevelCost: `1_${TEA}_1` });
  const canGrow = (): boolean => RPMgr.isShow(RPTempleCtrl.path(PLUM, 'lv'));
  RPTempleCtrl.check();
  await driver.settle();
  expect(canGrow()).toBe(false);
  grant(player, [{ id: TEA, count: 1 }]);
  await driver.until(canGrow);
  vi.restoreAllMocks();
});

it("opens the temple's views if the design tables contain additional gods and parts", async () => {
  const { it: tables } = TempleRefMgr;
  const [gods, parts] = [tables.getRefs(), tables.getPartRefs()];
  vi.spyOn(tables, 'getRefs').mockReturnValue([{ ...gods[0]!, refId: 9 }, ...gods]);
  vi.spyOn(tables, 'getPartRefs').mockReturnValue([...parts, { ...parts[0]!, refId: 9 }]);
  for (const name of ['TempleBuilding', 'AddDialog'] as const) {
    ViewMgr.it.push(name);
    await driver.sees(name);
    await driver.closeView(name);
  }
  await open(PLUM);
  expect(screen().uiName.lblName.text).toContain('梅花神');
  vi.restoreAllMocks();
});

it('shows the last god when the player goes back from the first god', async () => {
  await open(PLUM);
  await driver.tap('btnLeft');
  expect(screen().uiName.lblName.text).toContain('牡丹神');
  await driver.tap('btnRight');
  expect(screen().uiName.lblName.text).toContain('梅花神');
});

it('formats attribute ratios as percentages', () => {
  expect(TempleUtils.stagePropDesc(PLUM, 2)).toContainEqual(['伙伴口才', '2%', '3%']);
  expect(TempleUtils.stagePropDesc(PLUM, 3)).toContainEqual(['伙伴口才', '5%', '0%']);
  expect(TempleUtils.allPropDesc(PLUM, 0, 2)).toContainEqual(['伙伴口才', '0', '21']);
});

it("clears the gods' bonuses at logout", async () => {
  expect(TempleUtils.allTempleSkillProp()).toEqual([0, 2400]);
  GameMgr.it.forceExitGame();
  await driver.settle();
  expect(TempleUtils.allTempleSkillProp()).toEqual([0, 0]);
  expect(TempleProxy.re.hasBuy(1)).toBe(true);
});
