import { expect, it, vi } from 'vitest';
import { cityHeight } from '#assets/art/cityRoads';
import { ItemProxy } from '#data/item/ItemProxy';
import { RefLoader } from '#data/ref/RefLoader';
import { loader } from '#engine/load/Loader';
import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { FightProxy } from '#features/story/battle/FightProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { eMonthCardType } from '#framework/enums/activities';
import { MainlineAutoFightState } from '#framework/enums/mainline';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { NetRefusal } from '#framework/net/NetRefusal';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { ItemCountChangedFlyItem } from '#kit/tips/ItemCountChangedFlyItem';
import { UIHelper } from '#kit/UIHelper';
import { GameMgr } from '#platform/procedure/GameMgr';
import { CmdCode } from '#protocol/codes';
import { CmdOptEnum } from '#protocol/net';
import { logInAgain } from '#tests/driver/enter';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { returnToCity } from '#tests/driver/returnToCity';
import { FIRST_CONTEST_CLOTHES, storySteps } from '#tests/driver/story';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { addPartner, recalculatePower, talentOf } from '#world/kit/partners';
import { crossingPosition } from './CityRoads';
import { playerDecisions } from './hands';
import { LevelRun } from './LevelRun';
import { MainLineAutoFightMgr } from './MainLineAutoFightMgr';
import { MainlineProxy } from './MainlineProxy';
import { StageEventRefMgr, StageRefMgr } from './MainlineRefs';
import { stageEventRef, stagePathRef } from './tables';
import { MainLineAutoView } from './view/MainLineAutoView';

/** Ids of clothes that are good enough to pass the later contests of the story. */
const CONTEST_CLOTHES = [501103, 506103, 508103, 509103, 511103, 501104, 502104, 506104, 508104, 510104];
/**
 * Total price of all steps from story level 203 to the end, for partners who are strong enough for the lowest prices.
 */
const STEP_COSTS = 5 * 60_000 + 6 * 72_125_000;
const { silver } = eMonthCardType;
const [MONEY, RENOWN, LI] = [100001, 100004, 101];

vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});

const { player } = await startTestGame();
/**
 * Results of all battles; true if the player won. The playback of battles is skipped here, because it has its own
 * tests.
 */
const battleResults: boolean[] = [];
vi.spyOn(FightProxy.re, 'playReport').mockImplementation(async ({ report }) => {
  battleResults.push(report!.isVictory);
  // Simulates a reconnect during the battle, after which the client requests the player's position.
  AppFacade.it.eventAll(NotifyName.SOCKET_RECONNECT_SUC);
  await new Promise((resolve) => setTimeout(resolve, 50));
  return report!.isVictory;
});

const passed: number[] = [];
AppFacade.it.listen(passed, { [NotifyName.MAINLINE_ON_PASS_LEVEL]: ([, stage]) => passed.push(stage) });
/** Names of all views that have opened, including those that close automatically. */
const opened: string[] = [];
AppFacade.it.listen(opened, { [VZNotifyName.MediatorOpen]: ({ mediatorName }) => opened.push(mediatorName) });

const top = (): string => driver.views().at(-1) ?? '';
const place = (): string => `${MainlineProxy.re.getCurrentRefId()}/${MainlineProxy.re.getCurrentLevelStep()}`;

function ally(level: number, id = LI, onBattle = true): void {
  addPartner(player, id);
  const talentInfo = Object.assign(talentOf(player, id)!, { level, onBattle });
  player.tell(CmdCode.TalentOnBattleBc, { talentInfo });
  recalculatePower(player);
}

/** Taps through the story until the condition is met. */
async function playUntil(holds: () => boolean): Promise<void> {
  for (let taps = 0; !holds(); taps++) {
    if (taps > 150) throw new Error(`The story is stuck at ${place()}. Open views: ${driver.views()}`);
    const view = top();
    const act = view === 'MainCityView' ? () => driver.tap('btnZhuxian') : storySteps[view];
    await (act ?? (() => driver.closeView(view)))().catch((error) => {
      // Ignore a failed tap if another view has opened on top. The next loop iteration handles that view first.
      if (top() === view) throw error;
    });
    await driver.settle();
    await driver.advance(1500);
  }
}

const gift = (...items: readonly (readonly [id: number, count: number])[]) =>
  void grant(
    player,
    items.map(([id, count]) => ({ id, count })),
  );

it('lets a new player finish the first chapter despite lost battles and a logout', async () => {
  gift([MONEY, 1_000_000], [RENOWN, 320], ...FIRST_CONTEST_CLOTHES.map((id) => [id, 1] as const));
  await driver.settle();
  await playUntil(() => top() === 'MainCityView');
  await playUntil(() => top() === 'MainlineChapterView');
  // Refuse the request that the client sends after the first level. The story must continue anyway.
  vi.spyOn(MainlineProxy.re, 'requestSceneInfo').mockRejectedValueOnce(new NetRefusal(1001));
  await playUntil(() => place() === '102/1');
  const money = (): number => ItemProxy.re.getItemCountFromRefId(MONEY);
  const before = money();
  await playUntil(() => top() === 'MainlineDecisionView');
  expect([place(), money() - before]).toEqual(['102/2', -200]);

  GameMgr.it.forceExitGame();
  await driver.settle();
  await logInAgain(driver);
  await driver.until(() => driver.views().join() === 'MainCityView');
  await playUntil(() => top() === 'MainlineDecisionView');
  expect([place(), money() - before]).toEqual(['102/2', -200]);

  // Take all the player's money: returning to an unfinished event must not cost anything.
  const purse = ownedCount(player, MONEY);
  deduct(player, [{ id: MONEY, count: purse }]);
  await driver.closeView('MainlineDecisionView');
  await driver.settle();
  await driver.tap('btnForward');
  await driver.sees('MainlineDecisionView');
  gift([MONEY, purse]);

  ally(1);
  await playUntil(() => battleResults.length === 2);
  expect([place(), ...battleResults]).toEqual(['103/4', false, false]);
  // Before a boss battle, the map shows the power of the player's partners, and updates the number when it changes.
  const { ui } = ViewMgr.it.getMediator('MainlineMapView')!;
  await driver.until(() => ui.boxBoss.visible);
  const weak = ui.lbMyPower.text;
  ally(20);
  await driver.until(() => ui.lbMyPower.text !== weak);
  await playUntil(() => place() === '105/0');
  // Steps are expensive if the line-up is empty, so the player has to confirm the next one.
  ally(20, LI, false);
  await playUntil(() => top() === 'MainlineMapView');
  // A player who can't afford a step sees a tip: with stronger partners, the step would cost less.
  const rest = ownedCount(player, MONEY);
  deduct(player, [{ id: MONEY, count: rest }]);
  await driver.settle();
  await driver.tap('btnForward');
  expect(UIHelper.showTips).toHaveBeenCalledWith(expect.stringMatching(/先提升伙伴：实力到\d+/));
  gift([MONEY, rest]);
  await playUntil(() => top() === 'MainlineForwardCostTipsView');
  await driver.tap('btnCancel');
  await playUntil(() => place() === '105/1');
  ally(20);
  await playUntil(() => opened.includes('MainlineChapterEffect'));
  expect([place(), battleResults]).toEqual(['201/0', [false, false, true, true, true]]);
  expect(passed).toEqual(StageRefMgr.it.getChapter(1)!.map(({ stageRefId }) => stageRefId));
});

it('shows the chapter with unclaimed reward boxes if the player comes from a task', async () => {
  ViewMgr.it.popAllWithoutMainUI();
  await driver.open('MainlineChapterView', ['MainTaskDialogView']);
  await waitForText('viewTop/titleName', '第一章');
  await driver.tap('btnOneKey');
  await closeRewardDialog();
  await waitForText('viewTop/titleName', '第二章');
});

it('keeps the selected chapter after a reconnect', async () => {
  await driver.tap('listChapter/0');
  await waitForText('viewTop/titleName', '第一章');
  player.connection!.close();
  await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Reopening);
  await driver.until(() => SocketMgr.it.netStatus === ENetStatus.Open);
  await driver.settle();
  expect(await driver.text('viewTop/titleName')).toBe('第一章');
});

it('auto-plays scenes, steps and battles while the views of the story are open', async () => {
  for (const id of [LI, 104, 107, 108, 111, 115]) ally(300, id);
  gift([MONEY, 1_000_000_000], [RENOWN, 11_000], ...CONTEST_CLOTHES.map((id) => [id, 1] as const));
  await playUntil(() => top() === 'MainlineChapterView');
  const cards = vi
    .spyOn(ActivityProxy.re, 'storyChange')
    .mockImplementation((card) => (card === silver ? -2000 : 1500));
  const rise = vi.spyOn(ItemCountChangedFlyItem.prototype, 'flyAndFadeOut');
  // Refuse each request once: auto-play has to try again.
  for (const ask of ['requestMainDialogStage', 'requestForward', 'requestOptSelect'] as const)
    vi.spyOn(MainlineProxy.re, ask).mockRejectedValueOnce(new NetRefusal(1001));
  // Auto-play also has to close celebration dialogs that were open before it started.
  await driver.open('SoulmateUnlockDialog', [1]);
  await MainlineProxy.re.changeAutoFight();
  for (let turns = 0; place() !== '203/0'; turns++) {
    if (turns > 100) throw new Error(`The story is stuck at ${place()}. Open views: ${driver.views()}`);
    await driver.advance(3000);
    await driver.settle();
  }
  await MainlineProxy.re.changeAutoFight();
  // Money shown in animations: 2500 saved by the silver card, 50,000 found, including 6521 from the gold card.
  expect(new Set(rise.mock.calls.map(([, sum]) => sum))).toEqual(new Set([2500, 50_000, 6521]));
  cards.mockRestore();
});

it("shows a decision's money including the gold card's bonus", () => {
  const card = vi.spyOn(ActivityProxy.re, 'storyChange').mockReturnValue(2000);
  const [won] = MainlineProxy.re.outcomeOf(CmdOptEnum.A, [0], 1022);
  card.mockRestore();
  expect([won!.itemRefId, won!.count]).toEqual([MONEY, 960]);
});

it('resumes auto-play after a login only when the player continues the story', async () => {
  // Close dialogs that the previous test may have left open.
  await returnToCity(driver);
  const auto = MainLineAutoFightMgr.it;
  const step = vi.spyOn(MainlineProxy.re, 'requestForward').mockRejectedValue(new Error('not now'));
  await MainlineProxy.re.changeAutoFight();
  auto.autoState = MainlineAutoFightState.Login;
  await driver.open('MainlineMapView');
  await driver.advance(1000);
  expect(auto.canAutoFight).toBe(false);
  await driver.tap('btnForward');
  expect(auto.canAutoFight).toBe(true);
  await driver.advance(10_000);
  expect(step).toHaveBeenCalled();
  await MainlineProxy.re.changeAutoFight();
  await driver.closeView('MainlineMapView');
  step.mockRestore();
});

it("doesn't show an errand's result after a logout", async () => {
  await driver.open('MainlineMapView');
  const map = ViewMgr.it.getMediator('MainlineMapView') as any;
  map.showOutcome(0, { errand: { result: true, itemList: [] } }, () => {});
  GameMgr.it.forceExitGame();
  await driver.sees('AccountDialog');
  await driver.advance(1000);
  await driver.settle();
  expect(driver.views()).not.toContain('MainlineDispatchResultView');
  await logInAgain(driver);
  await driver.until(() => driver.views().join() === 'MainCityView');
});

it('introduces a new partner only when the player leaves the level', async () => {
  await MainlineProxy.re.requestAutoForward(false);
  await playUntil(() => top() === 'MainlineMapView');
  addPartner(player, 109);
  await driver.advance(1000);
  // While the level is open, the client preloads the new partner's picture, but doesn't introduce the partner yet.
  await driver.until(() => loader.paths.includes('ui/kit/bust/109.png'));
  expect(top()).toBe('MainlineMapView');
  await driver.closeView('MainlineMapView');
  await driver.sees('TalentGetDialog');
  await driver.closeView('TalentGetDialog');
});

it('shows that nothing is left to do if the last step of a level has no event', async () => {
  const isLast = vi.spyOn(MainlineProxy.re, 'isLastStep').mockReturnValue(true);
  await driver.open('MainlineMapView');
  await driver.tap('btnForward');
  isLast.mockRestore();
  expect(UIHelper.showTips).toHaveBeenLastCalledWith('这里没有什么要办的事');
});

it('auto-plays the whole story in the background', async () => {
  await returnToCity(driver);
  const owned = { ...player.record.items };
  // Simulate a player whose level is too low for the chapter. Auto-play has to wait, then resume.
  const chapter = { ...MainlineProxy.re.chapterUnlock(), unlock: false };
  const closed = vi.spyOn(MainlineProxy.re, 'chapterUnlock').mockReturnValue(chapter);
  await MainlineProxy.re.changeAutoFight();
  await driver.until(() => MainLineAutoFightMgr.it.autoState === MainlineAutoFightState.Level);
  closed.mockRestore();
  for (let turns = 0; !MainlineProxy.re.isAllFinished(); turns++) {
    if (turns > 300)
      throw new Error(`Auto-play is stuck at ${place()} in the state ${MainLineAutoFightMgr.it.autoState}`);
    await driver.advance(3000);
    await driver.settle();
  }
  const won = MainLineAutoFightMgr.it.awardList!.map(({ itemRefId, count }) => [itemRefId, count]);
  const gained = won.map(([id]) => [
    id,
    player.record.items[id!]! - (owned[id!] ?? 0) + (id === MONEY ? STEP_COSTS : 0),
  ]);
  expect(OpenMgr.checkClientIsOpen({ type: 'passThisChapter', target: 3 })).toBe(true);
  expect(won.length).toBeGreaterThan(3);
  expect(won).toEqual(gained);
  // The sign for auto-play disappears from the main city when the story is finished.
  const sign = new MainLineAutoView();
  expect([MainLineAutoFightMgr.it.autoFight, sign.visible]).toEqual([true, false]);
  sign.destroy();
});

it('sends the best partner on an errand if the player closes the list of partners', async () => {
  const { eventRefId: id } = [...RefLoader.it.rows(stageEventRef)].find(({ buff }) => buff?.length)!;
  await MainlineProxy.re.requestAutoForward(true);
  const sent = playerDecisions.send(id);
  await driver.tap('boxTalent');
  await driver.until(() => top() === 'TalentAppointmentDispatchDialog');
  await driver.advance(4000);
  await driver.closeView('TalentAppointmentDispatchDialog');
  await driver.advance(4000);
  expect(await sent).toBe(
    MainlineProxy.re.getErrandList(StageEventRefMgr.it.getStageEventRefById(id)!)[0]!.talentRefId,
  );
});

it('preloads the city map during the opening scene of a level', async () => {
  await returnToCity(driver);
  new LevelRun(StageRefMgr.it.getStageRefById(103)!).begin();
  await driver.sees('NewPlotDialog');
  await driver.settle();
  expect(AutoAssetMgr.it.holds.isHeld('ui/bg/dt_1.jpg')).toBe(true);
});

it("places no step of a story level under the map's bottom panel", () => {
  const PANEL = 330;
  const stops = [...RefLoader.it.rows(stagePathRef)].flatMap(({ path }) => path);
  expect(stops.length).toBeGreaterThan(0);
  expect(stops.filter((stop) => crossingPosition(stop)[1] > cityHeight - PANEL)).toEqual([]);
});
