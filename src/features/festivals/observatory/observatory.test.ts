/*
 * Plays an observatory in a headless game, from the first story on the star map through contests,
 * pass, shop, astrology and a feast to the day it is removed while a second one runs. The tests
 * share one player, one world and one clock, so their order matters: later ones build on stages
 * won, items owned and views left open by earlier ones. Helpers mostly tap through views as a
 * player would, while checks read the proxy's records, badge paths and open views. The tests of
 * picture paths and label outlines at the end need none of that state.
 */
import { expect, it, vi } from 'vitest';
import { ItemProxy } from '#data/item/ItemProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { chatLinkHandlers } from '#features/people/chat/links';
import { getIconRPPath } from '#features/town/mainCity/icons';
import { clothingSuitRef } from '#features/wardrobe/dress/tables';
import { eGameServerMsgRefId } from '#framework/enums/chat';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { SocketMgr } from '#framework/net/SocketMgr';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdChatPlayer, CmdObservatoryFeastInfo, CmdObservatoryStageBattleRspMsg } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame, waitForText } from '#tests/driver/play';
import { skipToMidnight } from '#tests/driver/skipToMidnight';
import type { DressMainViewUI } from '#ui/dress/DressMainView';
import type { AstrologyMainUI } from '#ui/observatory/AstrologyMain';
import type { ObservatoryLevelDetailsUI } from '#ui/observatory/ObservatoryLevelDetails';
import type { ObservatorySeekUI } from '#ui/observatory/ObservatorySeek';
import type { DyRankActivityDetailDialogUI } from '#ui/rankContest/DyRankActivityDetailDialog';
import { HOUR } from '#world/Clock';
import { suitOutfit } from '#world/kit/clothes';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { ObservatoryFeastVO } from './ObservatoryFeastVO';
import { ObservatoryProxy } from './ObservatoryProxy';
import { ObservatoryUtils } from './ObservatoryUtils';

/**
 * The first two are item ids, the last two are suit ids for `suitOf`.
 */
const [STAR, TICKET, SUIT, GOLDEN] = [212521, 100095, 151, 104];
const { Observatory1, Observatory2 } = eOpenRefId;

/**
 * Later tests count midnights from this start: one, then eight until two observatories run side by
 * side, then two and one more until the first is gone. Another start day can shift all of that.
 */
const { player, world } = await startTestGame((begun) => {
  advanceToMondayNoon(begun, 43);
  setStartLevel(begun, 30);
});
const { re } = ObservatoryProxy;
/**
 * Looks the record up on each call, since records are added and removed while the tests run.
 */
const record = () => re.records.get()!;
const id = (): string => record().activityId;
const top = (): string | undefined => driver.views().at(-1);
const enter = (fnId: number): unknown => GetWayMgr.it.pushMediatorOfIdWithoutArgs(fnId);
const suitOf = (suit: number): readonly number[] => suitOutfit(loadRows(clothingSuitRef).get(suit)!);
/**
 * Skips pieces that the player already has, so suits with common pieces don't add second copies.
 * The feast test depends on such exact counts. The filter runs before the grant, so a piece listed
 * twice in one call would be given twice.
 */
const own = (pieces: readonly number[]): void =>
  void grant(
    player,
    pieces.filter((piece) => !ownedCount(player, piece)).map((piece) => ({ id: piece, count: 1 })),
  );

/**
 * Reads a story stage to its end. The reward follows the story, so its dialog is closed last.
 */
async function hear(level: string): Promise<void> {
  await driver.tap(level);
  await driver.sees('NewPlotDialog');
  await driver.settle();
  await driver.tap('NewPlotDialog/btnBack');
  await closeRewardDialog();
}

/**
 * Sets the outfit on the view directly instead of tapping single pieces, then saves by a real tap.
 * Callers must have given the player the pieces and started whatever opens the dressing view.
 */
async function wear(pieces: readonly number[]): Promise<void> {
  await driver.sees('DressMainView');
  await driver.settle();
  const room = ViewMgr.it.getMediator('DressMainView')!.view as DressMainViewUI;
  room.viewClothes.selected(pieces);
  await driver.tap('btnSave');
}

it('resets feast fields that are missing in a message from the server', () => {
  const feast = new ObservatoryFeastVO(id(), record().refMgr.getConfigRef());
  feast.setData(new CmdObservatoryFeastInfo({ playerId: 5, giftCount: 20, canReward: true }));
  // The second message carries only the player's id. The 20 and the true from the first must give
  // way to 0 and false, not survive as leftovers.
  feast.setData(new CmdObservatoryFeastInfo({ playerId: 5 }));
  expect([feast.giftCount, feast.canReward]).toEqual([0, false]);
});

it('plays all stages of the star map from the first story to the last', async () => {
  await driver.until(() => !!re.records.get()?.isKnown);
  enter(Observatory1);
  await driver.sees('ObservatoryMain');
  await driver.tap('btnSeek');
  await driver.sees('ObservatorySeek');
  await driver.tap('level2');
  // Stage 2 is locked until the story of stage 1 has been read, so the tap must open nothing.
  expect(top()).toBe('ObservatorySeek');
  await hear('level1');
  own(suitOf(GOLDEN));
  await driver.tap('level2');
  await driver.sees('ObservatoryLevelDetails');
  await driver.tap('btnChallenge');
  await wear(suitOf(GOLDEN));
  await driver.sees('DressResultView');
  await driver.advance(15_000);
  await closeRewardDialog();
  await driver.tap('btnNext');
  await driver.sees('ObservatorySeek');
  expect(record().getStageInfo(2)).toMatchObject({ starCount: 3, passed: true });
  // These contests go straight to the server to save the steps in the views. Index 0 plays stage 3
  // with suit 103, index 3 plays stage 6 with suit 121. They have to run in order, because a stage
  // opens only once the contest before it has a star.
  for (const [i, suit] of [103, 101, 124, 121].entries()) {
    own(suitOf(suit));
    await re.sendObservatoryStageBattle(id(), i + 3, suitOf(suit));
  }
  await hear('level7');
  expect(
    record()
      .refMgr.getStageRefs()
      .every(({ refId }) => record().getStageInfo(refId)?.passed),
  ).toBe(true);
});

it('treats a missing number of free attempts as 0 after quick contest attempts', async () => {
  const tell = vi.spyOn(SocketMgr.it, 'send');
  // An empty message stands in for one reply. The spy lets later calls through to the real method.
  tell.mockResolvedValueOnce(new CmdObservatoryStageBattleRspMsg());
  await re.sendObservatoryStageBattle(id(), 2, suitOf(GOLDEN));
  // This attempt names no quick attempts, so the missing field leaves the count at 3. The next
  // call asks for three, and there the missing field must be read as 0.
  expect(record().stageCount).toBe(3);
  tell.mockResolvedValueOnce(new CmdObservatoryStageBattleRspMsg());
  await re.sendObservatoryStageBattle(id(), 2, [], 3);
  expect(record().stageCount).toBe(0);
  // The mocked battles never reached the world, which still has three free attempts. Fetching them
  // again repairs the record for the next test.
  await re.sendObservatoryInfo(id());
});

it('plays all remaining quick attempts at a contest with one tap', async () => {
  await driver.tap('level2');
  await driver.sees('ObservatoryLevelDetails');
  const tickets = ownedCount(player, TICKET);
  // The button adds free attempts and tickets: with two tickets it offers 5.
  await waitForText('btnAuto1', `速通${3 + tickets}次`);
  await driver.tap('btnAuto1');
  await driver.sees('ObservatoryAutoReward');
  await driver.closeView('ObservatoryAutoReward');
  // Five star tokens for each attempt and none from before: three free attempts and two tickets
  // would make 25. Tickets and free attempts must both be used up.
  expect([ownedCount(player, STAR), ownedCount(player, TICKET), record().stageCount]).toEqual([
    5 * (3 + tickets),
    0,
    0,
  ]);
  await driver.closeView('ObservatoryLevelDetails');
  await waitForText('lblCount', '0');
  await driver.closeView('ObservatorySeek');
  await driver.tap('btnWelfare');
  await driver.tap('list0/0');
  await closeRewardDialog();
  expect(record().sign).toBe(false);
  await skipToMidnight(world);
  await driver.until(() => record().sign);
  // Midnight brings back the free attempts and the right to sign in, but keeps the day already
  // signed.
  expect([record().stageCount, record().signDays]).toEqual([3, 1]);
  // The welfare view has stayed open over midnight, so this tap also shows that it offers the
  // second day without being reopened.
  await driver.tap('list0/1');
  await closeRewardDialog();
  await driver.closeView('ObservatoryWelfare');
});

it('claims the reward of a pass level when its cell is tapped', async () => {
  grant(player, [{ id: STAR, count: 40 }]);
  // The badge lights only when `canReceive` holds on the client, so waiting for it makes sure that
  // the granted tokens have arrived before the tap.
  await driver.until(() => RPMgr.isShow(`${record().badge}.EasyPass`));
  await driver.settle();
  await driver.tap('EasyPassItem1');
  await closeRewardDialog();
  expect(record().easyPassRewardLevels).toEqual([1]);
});

it('shows a badge while a ranking reward can be claimed', async () => {
  recordAction(player, 'starlight', 30);
  await driver.until(() => RPMgr.isShow(`${record().badge}.Rank`));
  await driver.tap('btnRank');
  await driver.sees('DyRankActivityDetailDialog');
  const { imgReward } = ViewMgr.it.getMediator('DyRankActivityDetailDialog')!.view as DyRankActivityDetailDialogUI;
  // The badge must appear on the reward picture in the dialog too, not only on the path of the
  // observatory.
  await driver.until(() => RPMgr.isShowByNode(imgReward));
  await driver.closeView('DyRankActivityDetailDialog');
});

it('shows a badge on the shop until the free gift is taken', async () => {
  const badge = `${record().badge}.Shop`;
  await driver.until(() => RPMgr.isShow(badge));
  await driver.tap('btnMore');
  await driver.tap('list/0/btnBuy');
  await closeRewardDialog();
  // The badge is checked again some time after the purchase, so wait for it instead of expecting
  // it at once.
  await driver.until(() => !RPMgr.isShow(badge));
  await driver.closeView('ObservatoryShop');
});

it('hides the badges for ranking and feasts if an observatory has neither', async () => {
  const config = record().refMgr.getConfigRef();
  const calls = (): boolean[] => ['Rank', 'Building'].map((part) => RPMgr.isShow(`${record().badge}.${part}`));
  // Both badges must be lit first, or the check that they go out would prove nothing.
  await driver.until(() => calls().every(Boolean));
  // `isSociable` is true only for a `feedback` of 0. Changing the row notifies nobody, so the
  // request after it is what causes a new badge check.
  Object.assign(config, { feedback: 1 });
  await re.sendObservatoryInfo(id());
  await driver.until(() => !calls().some(Boolean));
  // The row outlives this test. Left at 1, it would keep `isSociable` false for the tests that
  // follow.
  Object.assign(config, { feedback: 0 });
});

it('shows the reward of an astrology question only once', async () => {
  await driver.tap('btnAstrology');
  await driver.tap('btnReception');
  await driver.sees('AstrologySelect');
  // Closing the dialog before choosing a direction doesn't use up the astrology question.
  await driver.tap('AstrologySelect/btnClose');
  await driver.sees('AstrologyMain');
  await driver.tap('btnReception');
  await driver.sees('AstrologySelect');
  await driver.tap('imgDirection1');
  await driver.advance(700);
  await driver.tap('imgTime1');
  await driver.sees('AstrologyAni');
  await driver.advance(3000);
  await driver.sees('AstrologyResult');
  await driver.tap('btnDecode');
  await driver.tap('imgDecode');
  await driver.sees('AstrologyFeedback');
  await driver.closeView('AstrologyFeedback');
  await driver.settle();
  // The dialogs that follow depend on the answer, so close whatever is on top instead of naming
  // them.
  while (top() !== 'AstrologyMain') {
    await driver.closeView(top()!);
    await driver.settle();
  }
  // Both fields must be cleared once the result has been shown, or it could be shown again.
  expect([re.reward, re.addition]).toEqual([[], 0]);
  // The question was opened twice but asked once, and that one use is now gone.
  await waitForText('lblCount', '0');
  await driver.closeView('AstrologyMain');
});

it('asks the player to hold a feast when the required suit is complete', async () => {
  const last = suitOf(SUIT).at(-1)!;
  // Leaves out one piece, which the reward of pass level 10 then supplies. The suit is thus
  // completed by a reward, with its dialogs in between.
  own(suitOf(SUIT).slice(0, -1));
  grant(player, [{ id: STAR, count: 200 }]);
  await re.sendObservatoryEasyPassReward(id(), 10);
  await driver.sees('DressDetailView');
  await driver.settle();
  // The new piece and the completed suit are shown before the feast is offered.
  expect(top()).toBe('DressDetailView');
  await driver.closeView('DressDetailView');
  await closeRewardDialog();
  await driver.sees('DressClothingSuitDialog');
  await driver.closeView('DressClothingSuitDialog');
  await driver.sees('CommonAlertDialog');
  await driver.closeView('CommonAlertDialog');
  // A second copy changes the bag but not whether a feast is possible. Since `couldOpenFeast` is
  // already true, the player must not be asked again.
  grant(player, [{ id: last, count: 1 }]);
  await driver.until(() => ItemProxy.re.getCount(last) === 2);
  deduct(player, [{ id: last, count: 1 }]);
  // Waiting for both counts proves that the client has seen both changes; otherwise the check
  // below could pass too early.
  await driver.until(() => ItemProxy.re.getCount(last) === 1);
  await driver.settle();
  expect(top()).toBe('ObservatoryMain');
  AppFacade.it.tell(NotifyName.ObservatoryFeastOpenTips, id());
  await driver.sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
  await wear(suitOf(SUIT));
  await driver.sees('ObservatoryFeast');
  // Holding the feast uses up the chance: it is open, and another can't be started.
  expect([record().feastOpen, re.isCanOpenFeast(record())]).toEqual([true, false]);
  await driver.tap('btnReward');
  await closeRewardDialog();
  expect(record().feastGiftCount).toBe(1);
  await waitForText('lblGuest', '1');
  await driver.tap('btnInvite');
  await waitForText('lblGuest', '4');
  await driver.closeView('ObservatoryFeast');
  // Open the feast through an invitation in the chat. The view has to request the number of guests, because only the
  // host gets broadcasts about it.
  record().getFeastVO(player.id)!.giftCount = 0;
  const link = { type: eGameServerMsgRefId.observatoryFeast, activityId: id(), playerId: player.id };
  chatLinkHandlers.get(link.type)!(link, new CmdChatPlayer());
  await driver.sees('ObservatoryFeast');
  await waitForText('lblGuest', '4');
  await driver.closeView('ObservatoryFeast');
});

it('lists open feasts before closed ones', async () => {
  // Feast 1 began an hour ago and is over, feast 2 begins now. The closed one is added first, so
  // plain insertion order would fail the test.
  for (const [playerId, ago] of [
    [1, HOUR],
    [2, 0],
  ] as const)
    record().setFeast(
      new CmdObservatoryFeastInfo({ playerId, openTime: TimerUtils.serverTime - ago, canReward: true }),
    );
  const hosts = record()
    .getFeastVOs()
    .map((feast) => feast.playerId);
  expect(hosts.indexOf(2)).toBeLessThan(hosts.indexOf(1));
  for (const [host, isOver] of [
    [1, true],
    [2, false],
  ] as const) {
    await driver.open('ObservatoryFeast', record().getFeastVO(host));
    // Both messages said `canReward: true`, so only the time that has passed can disable the
    // button of feast 1.
    expect(ViewMgr.it.getMediator('ObservatoryFeast')!.ui.btnReward.disabled).toBe(isOver);
    await driver.closeView('ObservatoryFeast');
  }
});

it('keeps the progress and badges of two observatories separate', async () => {
  await skipToMidnight(world, 8);
  await driver.until(() => re.records.all.length === 2 && re.records.all.every(({ isKnown }) => isKnown));
  const [first, second] = re.records.all;
  // The first observatory keeps its two signed days, and the second starts from 0 instead of
  // taking them over.
  expect([first, second].map((one) => one!.signDays)).toEqual([2, 0]);
  await driver.until(() => RPMgr.isShow(`${second!.badge}.Welfare.0`));
  await re.sendObservatorySign(second!.activityId);
  await closeRewardDialog();
  await driver.until(() => !RPMgr.isShow(`${second!.badge}.Welfare.0`));
  // Signing in at the second raises only its own count from 0 to 1; the first can still be signed
  // today.
  expect([first!.sign, first!.signDays, second!.signDays]).toEqual([true, 2, 1]);
  expect(RPMgr.isShow(`${first!.badge}.Welfare.0`)).toBe(true);
  expect([Observatory1, Observatory2].map((fnId) => RPMgr.isShow(getIconRPPath(fnId)))).toEqual([true, true]);
  enter(Observatory2);
  await driver.until(() => re.curActivityId === second!.activityId);
  await waitForText('titleName', '揽月舟');
  // After the activity, rewards of the pass can be claimed for one more day. Then the activity and its badges are
  // removed.
  await skipToMidnight(world, 2);
  // `Welfare.0` requires a running activity, while `EasyPass` doesn't, so one badge goes out and
  // the other stays.
  await driver.until(() => !RPMgr.isShow(`${first!.badge}.Welfare.0`));
  expect(RPMgr.isShow(`${first!.badge}.EasyPass`)).toBe(true);
  await skipToMidnight(world);
  await driver.until(() => re.records.all.length === 1);
  expect(RPMgr.isShow(first!.badge)).toBe(false);
  // The view belongs to the second observatory, so removing the first must not close it.
  expect(top()).toBe('ObservatoryMain');
});

it('ends the astrology bonus at midnight without a message from the server', async () => {
  const { activityId } = record();
  await driver.open('ObservatorySeek', activityId);
  await re.sendObservatoryInfo(activityId);
  // Written into the client's record only: 250 hundredths of a per cent, which is 2.5 per cent.
  re.records.keep(activityId, { addition: 250 });
  const { boxBuff } = ViewMgr.it.getMediator('ObservatorySeek')!.view as ObservatorySeekUI;
  expect(boxBuff.visible).toBe(true);
  // Nothing is awaited between this call and the check, so no server message can be what hides the
  // box.
  re.dealOClock();
  expect(boxBuff.visible).toBe(false);
});

it('makes room for long astrology questions and for many contest rewards', async () => {
  const { refMgr } = record();
  // All three guests get the long text, so it doesn't matter which of them asks.
  for (const guest of [1, 2, 3]) Object.assign(refMgr.getAstrologyGuestRef(guest)!, { question: '问'.repeat(120) });
  await driver.open('AstrologyMain', id());
  const { boxSheet, lblWords } = ViewMgr.it.getMediator('AstrologyMain')!.view as AstrologyMainUI;
  expect(lblWords.height).toBeGreaterThanOrEqual(lblWords.contentHeight);
  expect(boxSheet.height).toBeGreaterThan(lblWords.height + 200);
  // Copies the stage, so the shared row keeps its own reward. `join` links five rewards with
  // commas.
  const stage = { ...refMgr.getStageRefs()[1]!, reward: Array(5).fill('1_100002_10').join() };
  await driver.open('ObservatoryLevelDetails', [stage, id()]);
  const { btnAdd } = ViewMgr.it.getMediator('ObservatoryLevelDetails')!.view as ObservatoryLevelDetailsUI;
  await driver.until(() => btnAdd.centre().x < 700);
});

it.each([
  [2, 'single/observatory/gxl_12.png', 'single/observatory2/gxl_12.png'],
  [4, 'single/observatory2/gxl_12.png', 'single/observatory4/gxl_12.png'],
])("changes a picture's path to the folder of observatory theme %i", (theme, skin, moved) => {
  const control = { skin };
  ObservatoryUtils.setViewSkin(theme, control);
  expect(control.skin).toBe(moved);
});

it('outlines label text depending on the theme', () => {
  const painted = (theme: number): object => {
    // The setter only writes to the control, so an empty object is enough and shows exactly which
    // fields were set.
    const label = {} as Parameters<typeof ObservatoryUtils.setLabelColor4>[1];
    ObservatoryUtils.setLabelColor4(theme, label);
    return label;
  };
  expect(painted(1)).toEqual({ stroke: 0, color: '#ffd5bb' });
  expect(painted(3)).toEqual({ stroke: 4, color: '#ffffff', strokeColor: '#7682db' });
  // There is no theme 6: no style is found, and only the default outline of scheme 4 remains.
  expect(painted(6)).toEqual({ stroke: 4 });
});
