import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { stage } from '#engine/Stage';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import { DIAMONDS, ownedCount } from '#world/kit/goods';
import { addPartner, talentsOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { RPSuperFactoryPath } from './badges';
import { SuperFactoryProxy } from './SuperFactoryProxy';
import { SuperFactoryRefMgr } from './SuperFactoryRefs';
import { SuperFactoryUtil } from './SuperFactoryUtil';
import { SuperFactoryProductionSubItem } from './view/item/SuperFactoryProductionSubItem';

const BRICKS = 200002;
const TWO_HOURS = 7_200_000;

const { world, player } = await startTestGame((world) => setStartLevel(world, 13));
for (const id of [101, 102, 103, 104, 105]) addPartner(player, id);
for (const talent of talentsOf(player)) talent.level = 30;
await driver.until(() => !driver.views().includes('TalentGetDialog'));
const { re } = SuperFactoryProxy;

/** Factory data of the player as saved by the server. */
const memory = () =>
  player.record.features.superFactory as {
    productions: Record<number, { raiders: string[] }>;
    raids: number;
    robbed: Record<string, number>;
  };

it('shows the badge of an idle factory only if enough partners are free', async () => {
  const calls = (): boolean => RPMgr.isShow(RPSuperFactoryPath.itemPath(1));
  await driver.until(calls);
  const { freeWorkers } = SuperFactoryUtil;
  vi.spyOn(SuperFactoryUtil, 'freeWorkers').mockImplementation(() => freeWorkers().slice(0, 4));
  AppFacade.it.eventAll(NotifyName.FIGHT_ATTR_CHANGE);
  await driver.until(() => !calls());
  vi.restoreAllMocks();
});

it('shows a tip if the automatic selection finds too few partners', async () => {
  const tips = vi.spyOn(gameHooks, 'showTips');
  const { skilledTalents } = SuperFactoryUtil;
  vi.spyOn(SuperFactoryUtil, 'skilledTalents').mockImplementation(() => skilledTalents().slice(0, 4));
  await driver.open('SuperFactoryProductionDialog', [re.recordOf(1)]);
  await driver.tap('btnOnekey');
  expect(tips).toHaveBeenLastCalledWith('人手不够：要五位20级以上、还有空的伙伴');
  vi.restoreAllMocks();
  await driver.closeView('SuperFactoryProductionDialog');
});

it('pays out a finished production, reduced by raids', async () => {
  GetWayMgr.it.pushMediatorOfId(eOpenRefId.supper);
  await driver.sees('SuperFactoryNewView');
  await driver.tap('btnPurchase');
  await driver.sees('SuperFactoryProductionDialog');
  await driver.settle();
  await driver.tap('btnOnekey');
  await driver.tap('btnStart');
  await driver.sees('SuperFactoryNewView');

  await driver.tap('btnTermination');
  await driver.sees('SuperFactoryAlertDialog');
  expect(await driver.text('SuperFactoryAlertDialog')).toContain('\n0\n');
  // Half of the production time passes, and three raids lower the output.
  world.clock.advance(TWO_HOURS / 2);
  await syncServerTime();
  memory().productions[1]!.raiders = ['a', 'b', 'c'];
  await re.sendSuperFactoryInfo();
  expect(await driver.text('SuperFactoryAlertDialog')).toContain('\n12\n');
  world.clock.advance(TWO_HOURS / 2);
  await re.sendSuperFactoryInfo();
  // The dialog for ending the production early closes, since the production has finished.
  await driver.sees('SuperFactoryNewView');
  const { plunderedCount } = re.recordOf(1);
  expect(plunderedCount).toBeGreaterThan(0);
  await driver.tap('btnJournal');
  await driver.sees('SuperFactoryPlunderInfoDialog');
  await driver.settle();
  const { plunderName } = re.recordOf(1);
  const journal = ViewMgr.it.getMediator('SuperFactoryPlunderInfoDialog')!.ui.html1.html.source;
  for (const name of plunderName) expect(journal).toContain(name);
  await driver.closeView('SuperFactoryPlunderInfoDialog');

  const before = ownedCount(player, BRICKS);
  await driver.tap('imgReward');
  await driver.until(() => ownedCount(player, BRICKS) > before);
  expect(ownedCount(player, BRICKS) - before).toBe(Math.floor(30 * (1 - 0.05 * plunderedCount)));
});

it('keeps the raid dialog open until the target has nothing left to raid', async () => {
  await closeRewardDialog();
  await re.sendSuperFactoryPlunderList(1);
  const [target] = re.getSuperFactoryPlunderInfos();
  const listed = () => re.getSuperFactoryPlunderInfos().find(({ playerId }) => playerId === target!.playerId);
  await driver.open('SuperFactoryPlunderDialog', [target!, 1]);
  await driver.tap('btnOnekey');
  world.clock.leap(TWO_HOURS);
  await syncServerTime();
  await driver.tap('btnPlunder');
  await driver.until(() => listed()!.endTime > world.clock.now());
  memory().robbed[`${target!.playerId}_1_${listed()!.endTime / 1000}`] = 3;
  await driver.tap('btnPlunder');
  await driver.sees('SuperFactoryNewView');
  expect(listed()).toBeUndefined();
});

it('sells no reset of the raid limit before the first raid of the day', async () => {
  const tips = vi.spyOn(gameHooks, 'showTips');
  await driver.open('SuperFactoryPlunderDispatchDialog', [[0, 0, 0, 0, 0], () => {}]);
  await driver.tap('imgReward');
  expect(tips).toHaveBeenLastCalledWith('伙伴们已经劲头十足了');
  // Simulate a new day while the confirmation is open: the number of today's raids drops from 1 to 0.
  const before = ownedCount(player, DIAMONDS);
  memory().raids = 1;
  await re.sendSuperFactoryInfo();
  await driver.tap('imgReward');
  await driver.sees('CommonAlertDialog');
  memory().raids = 0;
  await re.sendSuperFactoryInfo();
  await driver.tap('btnConfirm');
  await driver.settle();
  expect(ownedCount(player, DIAMONDS)).toBe(before);
  vi.restoreAllMocks();
  await driver.closeView('SuperFactoryPlunderDispatchDialog');
});

it('wins goods in a raid and uses up one of the daily raids', async () => {
  await re.sendSuperFactoryPlunderList(1);
  const [weak] = re.getSuperFactoryPlunderInfos().sort((a, b) => a.power - b.power);
  await driver.open('SuperFactoryPlunderDialog', [weak, 1]);
  const before = ownedCount(player, BRICKS);
  await driver.tap('btnOnekey');
  await driver.tap('btnPlunder');
  await driver.until(() => re.getPlunderedCount() === 1);
  expect(ownedCount(player, BRICKS)).toBe(before + 3);
  const { lbLuDuoCount } = ViewMgr.it.getMediator('SuperFactoryNewView')!.ui;
  expect(lbLuDuoCount.text).toBe('4/5');
  await re.sendSuperFactoryPlunderBuyCount();
  expect(lbLuDuoCount.text).toBe('5/5');
});

it("shows on a factory's card whether it is idle or locked", () => {
  const card = stage.addChild(new SuperFactoryProductionSubItem());
  const [kiln, incense] = SuperFactoryRefMgr.it.getAllRefs();
  const shown = () => [card.boxFree, card.imgLock, card.btnReceive].map(({ visible }) => visible);
  card.setData(kiln!);
  expect(shown()).toEqual([true, false, false]);
  card.setData(incense!);
  expect(shown()).toEqual([false, true, false]);
  card.destroy();
});
