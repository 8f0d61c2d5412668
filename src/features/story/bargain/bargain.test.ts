import { expect, it, vi } from 'vitest';
import { CommonProxy } from '#data/player/CommonProxy';
import { GlobalData } from '#data/player/GlobalData';
import { loader } from '#engine/load/Loader';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { FightProxy } from '#features/story/battle/FightProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { grant, MONEY, ownedCount, tryDeduct } from '#world/kit/goods';
import { addPartner, recalculatePower, talentsOf } from '#world/kit/partners';
import { setStartLevel } from '#world/testing/past';
import { BargainProxy } from './BargainProxy';
import { BargainRefMgr } from './BargainRefMgr';

const PROPOSAL = 100025;

const { player } = await startTestGame((world) => setStartLevel(world, 15));
grant(player, [
  { id: MONEY, count: 10_000_000 },
  { id: PROPOSAL, count: 1 },
]);
// Skip the playback of battles, which has its own tests.
vi.spyOn(FightProxy.re, 'playReport').mockImplementation(async ({ report }) => report?.isVictory ?? false);

const battleUi = () => ViewMgr.it.getMediator('BargainBattleView')!.ui;
const enter = () => GetWayMgr.it.pushMediatorOfId(eOpenRefId.acquisition);

function makePartners(level: number): void {
  for (const id of [101, 102, 103, 104, 105]) addPartner(player, id);
  for (const talent of talentsOf(player)) Object.assign(talent, { level, onBattle: true });
  recalculatePower(player);
}

/** Clears the client's state and requests it again, as the next login does. */
async function reloadState(): Promise<void> {
  BargainProxy.re.clear();
  CommonProxy.re.clear();
  await Promise.all([
    CommonProxy.re.sendPlayerAppendInfo(),
    BargainProxy.re.sendBargainInfo(),
    BargainProxy.re.sendBargainStageList(),
  ]);
}

it('resumes an unfinished negotiation after the next login', async () => {
  makePartners(1);
  enter();
  await driver.sees('BargainMainView');
  await driver.settle();
  await driver.tap('tickAuto');
  await driver.until(() => CommonProxy.re.getJson('BargainOneKey', false));
  await driver.tap('btnStart');
  await driver.until(() => driver.views().some((view) => ['CommonAlertDialog', 'BargainBattleView'].includes(view)));
  while (driver.views().at(-1) === 'CommonAlertDialog') {
    await driver.tap('btnConfirm');
    await driver.advance(500);
  }
  await driver.sees('BargainBattleView');
  await driver.settle();
  // Tap a card that is still invisible, as at the start of the deal: the view must ignore the tap.
  const { trick1 } = battleUi();
  trick1.alpha = 0;
  trick1.event('click');
  trick1.alpha = 1;
  await driver.settle();
  expect(driver.views().at(-1)).toBe('BargainBattleView');
  const tricks = BargainProxy.re.info!.trickRefId.map((trick) => BargainRefMgr.it.getRandom(trick)!);
  expect(tricks.map(({ bigIcon }) => loader.texture(PathUtil.getTrick(bigIcon)))).not.toContain(null);
  await driver.tap('trick1');
  await driver.sees('BargainSelectTrickDialog');
  await driver.sees('BargainBattleView');
  await driver.settle();
  const { score, addCount } = BargainProxy.re.info!;
  expect([await driver.text('lbScore'), await driver.text('lbRounds')]).toEqual([`${score}`, `${4 + addCount}`]);
  await driver.tap('btnBack');
  await reloadState();
  enter();
  await driver.sees('BargainBattleView');
  expect(await driver.text('lbScore')).toBe(`${score}`);
});

it('restores the skip and auto options of negotiations after the next login', async () => {
  await driver.tap('tickSkip');
  await driver.until(() => BargainProxy.re.info!.skip);
  await driver.tap('btnBack');
  await reloadState();
  enter();
  await driver.sees('BargainBattleView');
  expect([battleUi().tickSkip.check.selected, CommonProxy.re.getJson('BargainOneKey')]).toEqual([true, true]);
});

it('continues the negotiation after a defeat by the boss', async () => {
  while (battleUi().boxTrick.visible) {
    await driver.settle();
    await driver.tap('trick1');
    await driver.settle();
  }
  await driver.sees('BargainAppearDialog');
  await driver.sees('BargainBattleView');
  await driver.tap('btnBoss');
  await driver.until(() => BargainProxy.re.finishCmd !== null);
  await driver.settle();
  expect([driver.views().at(-1), battleUi().boxBoss.visible]).toEqual(['BargainBattleView', true]);

  const power = FightUtil.getTotalTalentPower();
  makePartners(100);
  await driver.until(() => FightUtil.getTotalTalentPower() > power);
  expect(await driver.text('lbPower')).toBe(MathUtil.brief(FightUtil.getTotalTalentPower()));
  await driver.tap('btnBoss');
  await driver.sees('BargainFinishDialog');
  const { star, unlockStage } = BargainProxy.re.finishCmd!;
  expect(BargainProxy.re.getLevelStar(1)).toBe(star);
  await driver.closeView('BargainFinishDialog');
  if (unlockStage) {
    await driver.sees('BargainUnlockStageView');
    await driver.closeView('BargainUnlockStageView');
  }
  await driver.sees('BargainMainView');
  await driver.settle();
  expect(BargainProxy.re.idx).toBe(unlockStage ? 2 : 1);
});

it('offers to buy proposals if the player taps the quick button without any', async () => {
  vi.spyOn(BargainProxy.re, 'getLevelStar').mockReturnValue(5);
  GlobalData.player.vipLevel = 15;
  BargainProxy.re.idx = 2;
  await BargainProxy.re.sendBargainStageList();
  await driver.settle();
  const { btnQuick } = ViewMgr.it.getMediator('BargainMainView')!.ui;
  grant(player, [{ id: PROPOSAL, count: 1 }]);
  await driver.until(() => !btnQuick.gray);
  tryDeduct(player, [{ id: PROPOSAL, count: ownedCount(player, PROPOSAL) }]);
  await driver.until(() => btnQuick.gray);
  await driver.tap('btnQuick');
  await driver.sees('CommonBuySelectAdDialog');
});

it('offers to finish the last deal instantly only from a certain player level on', async () => {
  vi.restoreAllMocks();
  await driver.closeView('CommonBuySelectAdDialog');
  Object.assign(player.record.features, { bargain: { stars: { 1: 5, 2: 5, 3: 5, 4: 5, 5: 5, 6: 0 }, claimed: [] } });
  BargainProxy.re.idx = 6;
  const { btnStart } = ViewMgr.it.getMediator('BargainMainView')!.ui;
  const isSwept: boolean[] = [];
  for (const level of [18, 19]) {
    GlobalData.player.level = level;
    await BargainProxy.re.sendBargainStageList();
    await driver.settle();
    isSwept.push(btnStart.label === Language.w162);
  }
  expect(isSwept).toEqual([false, true]);
  player.record.level = 19;
  grant(player, [{ id: PROPOSAL, count: 1 }]);
  await BargainProxy.re.sendBargainFastFinish(6, 1);
  // A deal that was finished instantly counts as graded SS.
  await driver.until(() => BargainProxy.re.getLevelStar(6) === 5);
});
