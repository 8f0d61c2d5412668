/*
 * Plays the theatre's week in a headless client against a simulated world, through taps, proxy
 * requests and leaps of the clock. One game is started for the whole file and the tests share its
 * player, open views and time. They must therefore run in the order written: the line-up saved by
 * one test is used by the next, and later tests count on the weekday that earlier ones reached.
 * Rules of the play that need no server are checked on value objects built by hand.
 */
import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Node } from '#engine/Node';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { CmdBuildingStarNewPlayVO, CmdBuildingStarNewRankPlayer } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { BuildingNewStarAuditionViewUI } from '#ui/buildingNewStar/BuildingNewStarAuditionView';
import type { DressMainViewUI } from '#ui/dress/DressMainView';
import { DAY } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { addPartner } from '#world/kit/partners';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { BuildingStarNewPlayVO } from './BuildingStarNewPlayVO';
import { BuildingStarNewProxy } from './BuildingStarNewProxy';
import { buildingNewStarCtrl } from './badges';
import { lineUpScore } from './NewStarRules';

/**
 * Worn without a partner, this outfit scores 1782, a number that several checks below rely on.
 */
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const TEA = [501103, 506103, 508103, 509103, 511103];
const [CARDAMOM, HEAT, TICKET] = [112, 100_124, 100_125];

/**
 * Stays replaced for the whole file, so calls pile up across tests. The checks therefore look only
 * at the latest message.
 */
const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});
/** Starts the game on the first Monday, with a player whose level unlocks the theatre. */
const { player, world } = await startTestGame((fresh) => {
  advanceToMondayNoon(fresh);
  setStartLevel(fresh, 25);
});
const { re } = BuildingStarNewProxy;
const week = re.getBuildingNewStarMainVO;
// The player must own both outfits, since the tests dress in them and submit them.
grant(
  player,
  [...LANTERNS, ...TEA].map((id) => ({ id, count: 1 })),
);
addPartner(player, CARDAMOM);

/** Total score of the outfit `LANTERNS` with the partner `CARDAMOM`, who adds 3.2%. */
const TOTAL = `${lineUpScore(1782, [320])}`;
/**
 * Asks for a badge the way a view does: binds a throwaway node to the path and reads whether the
 * dot would show on it.
 */
const isLit = (...steps: string[]): boolean => {
  const node = new Node();
  RPMgr.setNode(node, buildingNewStarCtrl.path('BuildingStarNew_Drama', ...steps));
  return RPMgr.isShowByNode(node);
};
/**
 * Looks the view up at each call, so that a check never holds on to a view that was closed and
 * opened again. Fails if the view isn't open.
 */
const auditionView = (): BuildingNewStarAuditionViewUI =>
  ViewMgr.it.getMediator('BuildingNewStarAuditionView')!.view as BuildingNewStarAuditionViewUI;
/**
 * Looks at the topmost view only. Won and lost matches both count, because the tests don't control
 * the outcome.
 */
const isMatchOver = (): boolean => /SucDialog|LoseDialog/.test(driver.views().at(-1) ?? '');

const playWithScores = (
  scores: readonly number[],
  rewardIds: readonly number[] = [],
  difficulty = 1,
): BuildingStarNewPlayVO => {
  // Acts are numbered from 1 without gaps, so the number of scores is also the number of the last
  // act played.
  const stages = scores.map((score, i) => ({ stageId: i + 1, score, star: 1 }));
  // The cast lets the acts carry just the three fields given above.
  const known = new CmdBuildingStarNewPlayVO({ stages: stages as never, rewardIds: [...rewardIds], difficulty });
  return new BuildingStarNewPlayVO(week).setData(known);
};

// The first two rewards need 1000 and 2500 points. A total of 1200 with reward 1 claimed already
// shows reward 2, though it is out of reach, and 1500 + 1000 still shows it rather than moving on
// to the third.
it.each([
  ['the first one, not yet reached', [400], [], 1],
  ['the first one, reached but not claimed', [1200], [], 1],
  ['the second one, after the first was claimed', [1200], [1], 2],
  ['the second one, after the first was claimed at its exact score', [1000], [1], 2],
  ['the second one, reached exactly', [1500, 1000], [1], 2],
  ['the last one, after all were claimed', [4000, 4000], [1, 2, 3, 4], 4],
])("selects which reward for the play's total score to show: %s", (_, scores, claimed, refId) => {
  expect(playWithScores(scores, claimed).getPlayStageRewardRefByScore()?.refId).toBe(refId);
});

it('finds the next act of the play', () => {
  const next = (count: number, difficulty = 1) =>
    playWithScores(Array(count).fill(900), [], difficulty).getLatestRef()?.stageId;
  // With no act played, act 1 is next. After all four, the result stays at act 4 instead of
  // running past the end, and difficulty 0, which matches no role, gives no act at all.
  expect([next(0), next(2), next(4), next(0, 0)]).toEqual([1, 3, 4, undefined]);
});

it('plays an audition match with the saved line-up', async () => {
  await driver.tap('btnMainCity');
  // The theatre's bubble lies further along the main panel, so the panel is moved before the tap.
  for (let i = 0; i < 2; i++) await driver.scroll('mainPanel', -700, 0);
  await driver.tap('bubbleNewStar');
  await driver.sees('BuildingNewStarMainView');
  await driver.settle();
  await driver.tap('viewDrama');
  await driver.sees('BuildingNewStarAuditionView');
  await driver.settle();
  expect(await driver.text('lblServer')).toBe(`参与区服：${week.getServerNames().join('、')}`);
  // No outfit is saved yet, so the tap must bring up a hint instead of starting a match.
  await driver.tap('imgPk');
  expect(tips).toHaveBeenLastCalledWith('先在方案里选好衣裳');
  // The badge code sets only the two badges below the scheme, for clothes and partners, so this
  // also shows that a lit child lights its parent.
  expect([isLit('BuildingStarNew_Audition_Battle'), isLit('BuildingStarNew_Audition_PK')]).toEqual([true, false]);

  await driver.tap('imgPlan');
  await driver.sees('BuildingNewStarSchemeDialog');
  await driver.settle();
  await driver.tap('btnChange');
  await driver.sees('DressMainView');
  await driver.settle();
  const room = ViewMgr.it.getMediator('DressMainView')!.view as DressMainViewUI;
  expect(room.viewTarget.visible).toBe(true);
  for (const piece of LANTERNS) room.viewClothes.selected([piece]);
  await driver.tap('btnSave');
  await driver.sees('BuildingNewStarSchemeDialog');
  expect(tips).toHaveBeenLastCalledWith('搭配已保存');

  await driver.settle();
  await driver.tap('btnStage');
  await driver.sees('BuildingNewStarBackstageSelectDialog');
  await driver.settle();
  await driver.tap('listTalent/0');
  // The choice takes effect in the week's data at once, before anything is saved, which is why
  // closing the dialog has to undo it.
  expect(week.getSelectBehindTalents()).toHaveLength(1);
  expect(await driver.text('labAddition')).toBe(`${week.getTalentInfoTotal()}%`);
  // Closing the dialog without saving restores the previous partners.
  await driver.closeView('BuildingNewStarBackstageSelectDialog');
  await driver.settle();
  // Without a partner the total falls back to the outfit's own 1782.
  expect([week.getSelectBehindTalents(), await driver.text('lblTotalScore')]).toEqual([[], '1782']);
  // Saves outfit and partner through the proxy, as the choice made in the dialog was just dropped.
  // From here on the expected score is 1782 * 1.032, shown as 1839.
  await re.sendBuildingStarNewLineUpSave(LANTERNS, [CARDAMOM], false);
  await driver.closeView('BuildingNewStarSchemeDialog');
  await driver.settle();

  // Counted before the match, so that the check afterwards can show a cost of exactly one ticket.
  const tickets = ownedCount(player, TICKET);
  expect(await driver.text('labTotalScore')).toBe(TOTAL);
  await driver.tap('imgPk');
  await driver.until(() => isMatchOver());
  // The result shows the same total score as the audition view.
  expect(await driver.text('mine/lbTotalScore')).toBe(TOTAL);
  expect(ownedCount(player, TICKET)).toBe(tickets - 1);
  await driver.closeView(driver.views().at(-1)!);
  await driver.settle();
  expect(auditionView().lblHeatMyMun.text).toBe(`${ownedCount(player, HEAT)}`);
  await driver.tap('imgReport');
  await driver.sees('BuildingNewStarReporDialog');
  await driver.closeView('BuildingNewStarReporDialog');
});

// Needs the line-up saved by the previous test and the audition view that it left open.
it('shows the match result when the player closes the loading view early', async () => {
  await driver.tap('imgPk');
  await driver.sees('BuildingNewStarAuditionFightLoadingView');
  // Closing the loading view must not swallow the result, which still has to appear on top.
  await driver.closeView('BuildingNewStarAuditionFightLoadingView');
  await driver.until(() => isMatchOver());
  await driver.closeView(driver.views().at(-1)!);
});

it('opens the play to players with a role when the auditions end', async () => {
  grant(player, [{ id: TICKET, count: 25 }]);
  // Sends the matches straight to the server, one after another, which spares the test 25 rounds
  // of loading and result views.
  for (let i = 0; i < 25; i++) await SocketMgr.it.send(CmdCode.BuildingStarNewPkMatch);
  // While the auditions last, neither the sign that they are over nor the entrance to the play is
  // visible.
  expect([auditionView().imgOver.visible, auditionView().imgShow.visible]).toEqual([false, false]);
  // Fake the ranking, since the player's real rank depends on the bots.
  const known = { season: week.getSeason(), myInfos: { rank: 2, difficulty: 3, score: 120 } };
  driver.answer(CmdCode.BuildingStarNewHeatRankInfo, known);
  await re.sendBuildingStarNewHeatRankInfo();
  expect([auditionView().lblMyRank.text, auditionView().lblMyRole.text]).toEqual(['2', '配角']);
  // Try to save another line-up after the auditions have ended.
  await driver.tap('imgPlan');
  await driver.tap('btnChange');
  await driver.sees('DressMainView');
  await driver.settle();
  // Leads from Monday to Friday while the dressing view is still open, so the auditions end in the
  // middle of the player's change of clothes.
  world.clock.leap(4 * DAY);
  // The leap moves the world's clock. The client has to be told the new time before it can notice
  // that the phase has changed.
  await syncServerTime();
  await driver.advance(2000);
  const late = ViewMgr.it.getMediator('DressMainView')!.view as DressMainViewUI;
  for (const piece of TEA) late.viewClothes.selected([piece]);
  await driver.tap('btnSave');
  // During the auditions, saving led back to the scheme dialog. Now it has to lead to the audition
  // view, where the play is on offer.
  await driver.sees('BuildingNewStarAuditionView');
  // The entrance must be usable as well as visible: a grey one would mean that the player has no
  // access to the play.
  await driver.until(() => auditionView().imgOver.visible && !auditionView().imgShow.gray);
  await waitForText('lblHeatMyMun', `${ownedCount(player, HEAT)}`);
  await driver.tap('imgPlan');
  expect(tips).toHaveBeenLastCalledWith('本周的海选结束了');
  await driver.tap('imgShow');
  await driver.sees('BuildingNewStarAuditionAction');
  await driver.settle();
  // List entries count from 0, so this is the second act, which stays locked until the first has
  // been played.
  await driver.tap('listOrchardShow/1/btnStartShow');
  expect(tips).toHaveBeenLastCalledWith('先把前一幕演完');

  await driver.tap('listOrchardShow/0/btnStartShow');
  await driver.sees('NewPlotDialog');
  await driver.settle();
  await driver.tap('NewPlotDialog/btnBack');
  await driver.sees('DressMainView');
  await driver.settle();
  const room = ViewMgr.it.getMediator('DressMainView')!.view as DressMainViewUI;
  for (const piece of LANTERNS) room.viewClothes.selected([piece]);
  await driver.tap('btnSave');
  await driver.sees('DressResultView');
  // Gives the result view time to play out before its button is tapped.
  await driver.advance(15_000);
  await driver.tap('btnNext');
  await driver.sees('BuildingStarPlaySuccess');
  // The play scores the outfit alone. With the bonus of the partner saved for the auditions it
  // would be 1839.
  expect(await driver.text('lblScore')).toBe('1782');
  await driver.closeView('BuildingStarPlaySuccess');
  await driver.settle();
  // The goal of 1000 is reached, so the reward can be claimed. Claiming it moves the goal on to
  // 2500 while the score stays.
  expect(await driver.text('lblProg')).toBe('1782/1000');
  await driver.tap('btnStageReward');
  await closeRewardDialog();
  expect(await driver.text('lblProg')).toBe('1782/2500');
});

// Relies on the clock still standing on the Friday that the previous test reached.
it('shows in the heat ranking that the auditions have ended', async () => {
  await driver.open('BuildingNewStarAuditionRank');
  expect(await driver.text('timeLine/lbTime')).toBe('已结束');
  await driver.closeView('BuildingNewStarAuditionRank');
});

it('shows the role that the player won, even if the rank suits a better role', async () => {
  const mine = new CmdBuildingStarNewRankPlayer({ rank: 2, difficulty: 3, score: 120 });
  // Replaces the entry on the shared proxy, so it has to be restored at the end or later tests
  // would see this rank too.
  const known = vi.spyOn(re, 'getMyRank').mockReturnValue(mine);
  await driver.open('BuildingNewStarAuditionRank');
  await waitForText('own/lbTitle', '配角');
  await driver.closeView('BuildingNewStarAuditionRank');
  known.mockRestore();
});

it("keeps showing the winner's outfit when another player's outfit is loaded", async () => {
  await driver.open('BuildingNewStarAuditionPumpDialog');
  await driver.settle();
  const { boxFemale } = ViewMgr.it.getMediator('BuildingNewStarAuditionPumpDialog')!.ui;
  // Set up after the dialog has dressed its figure, so any recorded call can only come from the
  // outfit loaded next.
  const worn = vi.spyOn(boxFemale, 'wear');
  await re.sendBuildingStarNewViewRankPlayer(player.id);
  expect([boxFemale.visible, worn.mock.calls]).toEqual([true, []]);
  await driver.closeView('BuildingNewStarAuditionPumpDialog');
});

it('opens the dialog with the total result after the last act of the play', async () => {
  const { sendBuildingStarNewPlayProcess: tell, sendBuildingStarNewPlayStart: begin } = re;
  // Act 1 was played in an earlier test. Acts 2 and 3 need the full sequence of start, plot and
  // contest, in that order.
  for (const [stage, clothes] of [[2, TEA] as const, [3, LANTERNS] as const]) {
    await begin(stage);
    await tell();
    await re.sendBuildingStarNewPlayBattle(clothes);
  }
  // The last act has no contest, so finishing its plot is enough to end the play and bring up the
  // dialog.
  await begin(4);
  await tell();
  await driver.sees('BuildingNewStarPlayEndDialog');
  expect(await driver.text('lblStar')).toMatch(/^[1-9]\/12$/);
});

it('counts down to the next rank rewards when a new week begins', async () => {
  ViewMgr.it.popAllWithoutMainUI();
  await driver.open('BuildingNewStarRankRewardView');
  const { lbWait } = ViewMgr.it.getMediator('BuildingNewStarRankRewardView')!.ui;
  // It is still Friday, within the play's time, so there is nothing to wait for yet.
  expect(lbWait.visible).toBe(false);
  // Three days on from Friday a new week begins, and the open view has to switch to the countdown
  // by itself.
  world.clock.leap(3 * DAY);
  await syncServerTime();
  await driver.advance(2000);
  // Looking for a digit makes sure that the label holds a time and isn't merely visible and empty.
  expect([lbWait.visible, /\d/.test(lbWait.text)]).toEqual([true, true]);
});

it.each([
  ['stage with the latest winner', 'BuildingNewStarTheatreStageView'],
  ['main view of the theatre', 'BuildingNewStarMainView'],
])('refreshes the open view when a new week begins: %s', async (_, view) => {
  ViewMgr.it.popAllWithoutMainUI();
  await driver.open(view);
  await driver.settle();
  const time = await driver.text(`${view}/labTime`);
  await skipToMidnight(world, 7);
  // Compares with the text read before the skip, so the test doesn't depend on particular dates.
  expect(await driver.text(`${view}/labTime`)).not.toBe(time);
  await driver.closeView(view);
});

// The order of the rows matters: 4 days lead from Monday to Friday, when the auditions end, and 3
// more to Monday, when the play ends.
it.each([
  ['message that another player has overtaken this one', 'BuildingNewStarAuditionExceedDialog', 4],
  ['acts of the play', 'BuildingNewStarAuditionAction', 3],
])('closes the view when its phase of the week ends: %s', async (_, view, days) => {
  await driver.open(view);
  await skipToMidnight(world, days);
  await driver.until(() => !driver.views().includes(view));
});

it("marks clothes in another player's outfit as owned when the viewer gets them", async () => {
  await driver.open('BuildingNewStarSchemeRankPreView');
  await driver.settle();
  // The text must be present at first, or its absence after the grant would prove nothing.
  expect(await driver.text('listClothing')).toContain(Language.p993);
  const { listClothing } = ViewMgr.it.getMediator('BuildingNewStarSchemeRankPreView')!.ui;
  // Takes the ids from the list itself, so the player receives exactly the pieces on show, whoever
  // wears them.
  grant(
    player,
    listClothing.array.map((id: number) => ({ id, count: 1 })),
  );
  // The view isn't opened again, so it has to react to the new goods while it is open.
  await driver.settle();
  expect(await driver.text('listClothing')).not.toContain(Language.p993);
});

it('shows the new week after a reconnect if the client missed the broadcast', async () => {
  ViewMgr.it.popAllWithoutMainUI();
  // Gives this week a score other than 0, so that the reset in the new week can be seen.
  await re.sendBuildingStarNewLineUpSave(LANTERNS, [], false);
  world.clock.leap(4 * DAY);
  await syncServerTime();
  await driver.open('BuildingNewStarAuditionView');
  await driver.open('BuildingNewStarRankRewardView');
  await driver.settle();
  // Remembers the name of the player ranked first, whose disappearance will show that the ranking
  // was renewed.
  const { playerName } = re.getCmdBuildingStarNewRankPlayer(1)!;
  expect(await driver.text('panel/0')).toContain(playerName);
  // Drops what the world tells the player, so the client doesn't hear that the week has changed.
  const lost = vi.spyOn(player, 'tell').mockImplementation(() => {});
  world.clock.leap(3 * DAY);
  await syncServerTime();
  await driver.advance(2000);
  await driver.settle();
  lost.mockRestore();
  // Confirms that the client really is out of date. Without this check, the test could pass
  // although the broadcast had arrived.
  expect(auditionView().lblScore.text).not.toBe('0');
  // Repeats the request for the week's data as after a reconnect. That answer alone must bring
  // both open views up to date.
  await driver.askAgain(CmdCode.BuildingStarNewInfo);
  await driver.settle();
  expect([auditionView().lblScore.text, (await driver.text('panel/0')).includes(playerName)]).toEqual(['0', false]);
});
