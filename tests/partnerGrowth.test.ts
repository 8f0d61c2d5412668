import { expect, it, vi } from 'vitest';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import type { TalentInfoFreeItem } from '#features/partners/talent/view/item/TalentInfoFreeItem';
import type { TalentBattleInfoDialog } from '#features/partners/talent/view/TalentBattleInfoDialog';
import type { TalentInfoView } from '#features/partners/talent/view/TalentInfoView';
import type { TalentTrainingDialog } from '#features/partners/talent/view/training/TalentTrainingDialog';
import { talentRecruitCtrl } from '#features/partners/talentRecruit/badges';
import type { TalentRecruitView } from '#features/partners/talentRecruit/view/TalentRecruitView';
import { eAttributeType } from '#framework/enums/talents';
import { gameHooks } from '#framework/hooks';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { IconAttribute } from '#kit/cell/FactCard';
import { CmdCode } from '#protocol/codes';
import { grant, ownedCount } from '#world/kit/goods';
import { powerOf, talentOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { driver } from './driver/headless';
import { closeViewsAbove, startTestGame } from './driver/play';

const [LI, SHEN, LU] = [101, 102, 104];
const FIRST_TITLE = 140001;
const [GOLD, ABACUS, POTENTIAL_STONE, GOLDEN_STONE, SHOP_TOKEN] = [100005, 200401, 211301, 200122, 200003];

// Players who start on level 12 have six partners.
const { player } = await startTestGame((world) => setStartLevel(world, 12));
grant(player, [
  { id: ABACUS, count: 1 },
  { id: POTENTIAL_STONE, count: 2 },
  { id: GOLDEN_STONE, count: 2 },
]);
await driver.settle();
await closeAll();

async function closeAll(): Promise<void> {
  for (const name of driver.views().filter((one) => one.startsWith('Talent'))) await driver.closeView(name);
}

/** Returns the total power of all partners. Fails if client and server calculate different values. */
async function power(): Promise<number> {
  await driver.settle();
  expect(FightUtil.getTotalTalentPower()).toBe(powerOf(player));
  return powerOf(player);
}

it('disables the training button when the last training item is used up', async () => {
  const before = await power();
  const calls = (): boolean => RPMgr.isShow(RPTalentPath.talentOnBattleTrainingPath(LI));
  await driver.until(calls);
  await driver.open('TalentTrainingDialog', [LI]);
  const { btnOnce } = (ViewMgr.it.getMediator('TalentTrainingDialog') as TalentTrainingDialog).ui;
  expect(btnOnce.gray).toBe(false);
  await driver.tap('listItem/0/btnUse');
  expect(await power()).toBeGreaterThan(before);
  expect([ownedCount(player, ABACUS), await driver.text('viewTraing/0/lbDesc')]).toEqual([0, '5/200']);
  expect(btnOnce.gray).toBe(true);
  await driver.until(() => !calls());
  await driver.tap('btnRight');
  expect(await driver.text('TalentTrainingDialog/lbName')).not.toBe('阿梨');
  expect(await driver.text('viewTraing/0/lbDesc')).toMatch(/^0\//);
  await closeAll();
});

it('closes the training dialog when the player goes to a source of the missing item', async () => {
  await driver.open('TalentTrainingDialog', [LI]);
  await driver.tap('viewTraing/1');
  await driver.tap('listItem/0/btnGet');
  await driver.tap('ItemInfoDialog/listChannel/0/btnGO');
  await driver.until(() => driver.views().includes('ShopExchangeView'));
  expect(driver.views()).not.toContain('TalentTrainingDialog');
  await closeViewsAbove('MainCityView');
});

it('lets the player fill an empty line-up slot with another partner', async () => {
  const [last] = TalentProxy.re.getTypeTalentInfoVOs(true).slice(-1);
  await TalentProxy.re.sendTalentOnBattle(last!.talentRefId, false);
  await driver.open('TalentInfoView');
  const { listFree } = (ViewMgr.it.getMediator('TalentInfoView') as TalentInfoView).ui;
  const calls = (): boolean => (listFree.getCell(0) as TalentInfoFreeItem).btnBattle.visible;
  await driver.tap('listBattle/4');
  expect(calls()).toBe(true);
  await driver.tap('listFree/0/btnBattle');
  await driver.settle();
  expect([await driver.text('labBattle'), calls()]).toEqual(['5/5', false]);
  await closeAll();
});

it('shows the badge of the partner shop on the recruit button, too', async () => {
  grant(player, [{ id: SHOP_TOKEN, count: 10 }]);
  await driver.until(() => RPMgr.isShow(talentRecruitCtrl.path('TalentShop')));
  await driver.open('TalentInfoView');
  const { btnRecruit } = (ViewMgr.it.getMediator('TalentInfoView') as TalentInfoView).ui;
  expect(RPMgr.isShowByNode(btnRecruit)).toBe(true);
  const calls = vi.spyOn(RPMgr, 'isShow').mockReturnValue(false);
  await driver.until(() => !RPMgr.isShowByNode(btnRecruit));
  calls.mockRestore();
  await driver.open('TalentRecruitView');
  const { btnShop } = (ViewMgr.it.getMediator('TalentRecruitView') as TalentRecruitView).ui;
  await driver.tap('btnShop');
  await driver.sees('ShopExchangeView');
  await driver.settle();
  // Check that the shop button in the recruit view also shows the partner shop's badge.
  await driver.closeView('ShopExchangeView');
  expect(RPMgr.isShowByNode(btnShop)).toBe(true);
  await closeAll();
});

it('stores the number of levels per tap separately for each player', async () => {
  grant(player, [{ id: GOLD, count: 1_000_000 }]);
  vi.spyOn(gameHooks, 'playerId').mockReturnValueOnce(player.id + 1);
  UserLocalStore.setUpgradeChoice(100);
  const { level = 0 } = talentOf(player, LI)!;
  await driver.open('TalentBattleInfoDialog', [LI]);
  await driver.settle();
  await driver.tap('btnLevelUp');
  await driver.settle();
  expect(talentOf(player, LI)!.level).toBe(level! + 1);
  await closeAll();
});

it('grays the upgrade button at the maximum level, and tells what raises that level', async () => {
  Object.assign(talentOf(player, SHEN)!, { level: 119 });
  await TalentProxy.re.sendTalentList();
  await driver.open('TalentBattleInfoDialog', [SHEN]);
  const { btnLevelUp } = (ViewMgr.it.getMediator('TalentBattleInfoDialog') as TalentBattleInfoDialog).ui;
  expect(btnLevelUp.gray).toBe(false);
  await driver.tap('btnLevelUp');
  await driver.until(() => btnLevelUp.gray);
  const tips = vi.spyOn(gameHooks, 'showTips').mockClear();
  await driver.tap('btnLevelUp');
  expect(tips.mock.calls).toEqual([['掌柜升级后，伙伴才能继续升级']]);
  tips.mockRestore();
  await closeAll();
});

it('shows the level tab again when the player switches to the next partner', async () => {
  await driver.open('TalentBattleInfoDialog', [LI]);
  await driver.tap('listSelect/1');
  await driver.tap('btnRight');
  const before = await power();
  await driver.tap('btnLevelUp');
  expect(await power()).toBeGreaterThan(before);
  await closeAll();
});

it("rejects a training item that would exceed the partner's limit", async () => {
  grant(player, [{ id: ABACUS, count: 3 }]);
  await driver.open('TalentTrainingDialog', [LI]);
  await driver.tap('listItem/0/btnUse');
  await driver.tap('ItemTrainingUseDialog/btnUse');
  await driver.settle();
  expect([ownedCount(player, ABACUS), await driver.text('viewTraing/0/lbDesc')]).toEqual([0, '20/200']);
  talentOf(player, LI)!.trainingInfo = [{ attr: eAttributeType.operate, value: 197 }];
  grant(player, [{ id: ABACUS, count: 1 }]);
  await TalentProxy.re.sendTalentList();
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.tap('listItem/0/btnUse');
  await driver.settle();
  expect([ownedCount(player, ABACUS), driver.views().at(-1)]).toEqual([1, 'TalentTrainingDialog']);
  expect(tips.mock.calls.flat()).toEqual(['眼下学不进这么多，升到101级再来']);
  await closeAll();
  // If the partner can't use any training item, the buttons in the dialog are gray.
  await driver.open('TalentTrainingDialog', [LI]);
  const { btnOnce, listItem } = (ViewMgr.it.getMediator('TalentTrainingDialog') as TalentTrainingDialog).ui;
  expect([btnOnce.gray, listItem.getCell(0)!.btnUse.gray]).toEqual([true, true]);
  await closeAll();
});

it("lists all attributes that a partner's new star raises", async () => {
  await driver.open('TalentFurtherSucDialog');
  await driver.settle();
  expect(await driver.text('listAttr')).toBe(
    ['经营', '耐心', '口才'].map((what) => `${what}加成\n28%\n30%`).join('\n'),
  );
  await closeAll();
});

it("raises a partner's power by lighting a star in the star map", async () => {
  const before = await power();
  await driver.open('TalentPotentialView', [LI]);
  await driver.tap('btnLightUp');
  expect(await power()).toBeGreaterThan(before);
  expect([ownedCount(player, POTENTIAL_STONE), await driver.text('lbPoint')]).toEqual([0, '青鸾·启明']);
  await closeAll();
});

it('previews no bonus from a locked star map', async () => {
  const talent = { talentRefId: 116, level: 80, star: 5, starRefId: 25 };
  const shown = async (proficiencyLevel: number): Promise<string> => {
    TalentProxy.re.updateTalentOnBattle({ ...talent, proficiencyLevel });
    await driver.open('TalentPotentialView', [116]);
    const text = await driver.text('listEffect/0');
    await closeAll();
    return text;
  };
  expect([await shown(16), await shown(24)]).toEqual(['经营\n6%\n7.5%', '经营\n12%']);
});

it("shows a partner's special attributes that the server reports", async () => {
  const { crit, damageAdd } = eAttributeType;
  const attr = [
    { attr: crit, value: 60 },
    { attr: damageAdd, value: 525 },
  ];
  player.tell(CmdCode.TalentPowerBc, { power: 1, talentPowers: [{ talentRefId: LI, power: 1, attr }] });
  await driver.settle();
  await driver.open('AttributeDialog', LI);
  await driver.tap('tab/3');
  const shown = await driver.text('box');
  expect(shown).toContain('妙语:  60\n');
  expect(shown).toContain('说服加成:  5.25%\n');
  await driver.closeView('AttributeDialog');
  await TalentProxy.re.sendTalentList();
});

it("adds the bonus of the player's honorary title to the partners' power", async () => {
  const before = await power();
  await PlayerProxy.re.requestActiveDesignation(FIRST_TITLE);
  expect(await power()).toBeGreaterThan(before);
  expect(TalentUtil.getPropDict(LI)[0]!.extra).toContainEqual({ label: '称号', values: [10] });
});

it("raises the total power by upgrading a partner's aureole", async () => {
  const before = await power();
  await driver.open('TalentAureoleDialog', [TalentProxy.re.getTalentInfoVO(LU)]);
  await driver.tap('list/0/btnGet');
  expect(await power()).toBeGreaterThan(before);
  expect([ownedCount(player, GOLDEN_STONE), await driver.text('list/0/lbLv')]).toEqual([0, 'LV.2']);
  await closeAll();
});

it("raises the total power by activating a partner's page in the partner book", async () => {
  const before = await power();
  await driver.open('TalentBookDialog');
  await driver.tap('boxTalent/btnActive');
  await driver.tap('TalentBookUpDialog/btnActive');
  const opened = await power();
  expect(opened).toBeGreaterThan(before);
  await driver.tap('TalentBookItem');
  await driver.tap('TalentBookUpDialog/btnActive');
  expect(await power()).toBeGreaterThan(opened);
  expect(TalentProxy.re.getTalentInfoVO(LI)!.getData().bookLevel).toBe(1);
  await closeAll();
});

it('snaps to the nearest page of the partner book after a drag', async () => {
  await driver.open('TalentBookDialog');
  const middle = async (drag: number): Promise<string> => {
    await driver.scroll('TalentBookItem', drag, 0);
    await driver.advance(500);
    return (await driver.text('TalentBookItem/lbName')).replaceAll('\n', '');
  };
  expect([await middle(-200), await middle(-260), await middle(260)]).toEqual(['阿梨', '苏绾', '阿梨']);
  expect(driver.views().at(-1)).toBe('TalentBookDialog');
  await closeAll();
});

it.each([
  ['one level', 1],
  ['ten levels', 10],
])('announces what %s will add to the attributes, including percentage bonuses', async (_, levels) => {
  UserLocalStore.setUpgradeChoice(levels);
  grant(player, [{ id: GOLD, count: 1_000_000 }]);
  await driver.open('TalentBattleInfoDialog', [LI]);
  await driver.settle();
  const { listTemperament } = (ViewMgr.it.getMediator('TalentBattleInfoDialog') as TalentBattleInfoDialog).ui;
  const income = () => listTemperament.getItem(0) as IconAttribute;
  const { value, gain } = income();
  await driver.tap('btnLevelUp');
  await driver.settle();
  expect(Number(income().value)).toBe(Number(value) + Number(gain));
  UserLocalStore.setUpgradeChoice(1);
  await closeAll();
});
