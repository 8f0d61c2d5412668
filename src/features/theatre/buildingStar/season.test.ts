/*
 * Plays one theatre season in a headless game and checks what its views and list items show. All
 * tests share the game started below, and several rely on what earlier ones left behind: the
 * contract signed in the audition test lets the act start, starting the act uses up the mood that
 * is later restored, and the final audition test gives the contract up. Views also stay open from
 * one test to the next, so the order matters. Some tests feed an item directly with `setData`,
 * while others tap controls and read the tip or the view that follows.
 */
import { expect, it, vi } from 'vitest';
import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { UIHelper } from '#kit/UIHelper';
import { CmdBuildingStarAuditionPlayInfo, CmdBuildingStarGlobalInfo } from '#protocol/net';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { DAY } from '#world/Clock';
import { deduct, grant, ownedCount } from '#world/kit/goods';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { showTroupePopup } from './arrivals';
import { BuildingStarProxy } from './BuildingStarProxy';
import { BuildingStarMainRefMgr, BuildingStarPlayStageRefMgr } from './BuildingStarRefs';
import { JI_JI, PI_LAO, XIN_QING, ZI_MING } from './BuildingStarRules';
import { BuildingStarMainNameItem } from './view/item/BuildingStarMainNameItem';
import { BuildingStarPearOrchardAuditionItem } from './view/item/BuildingStarPearOrchardAuditionItem';
import { BuildingStarPearOrchardShowItem } from './view/item/BuildingStarPearOrchardShowItem';

/**
 * Goods that the player submits as the outfit for the audition. The contract test grants one of
 * each before it sends the same ids.
 */
const LANTERNS = [501101, 502101, 506101, 508101, 511101];
const [AUDITION, ROLE, LARGER_ROLE] = [1, 11, 12];

/**
 * The empty implementation keeps tips off the screen, and the spy records their text for
 * `tipAfterTap`.
 */
const tips = vi.spyOn(UIHelper, 'showTips').mockImplementation(() => {});
/**
 * Started once for the whole file, so goods, contract and open views carry over from test to test.
 */
const { player } = await startTestGame((world) => {
  advanceToMondayNoon(world, 4);
  setStartLevel(world, 25);
});
const { re } = BuildingStarProxy;

/** Taps a control and returns the tip that appears. */
async function tipAfterTap(control: string): Promise<unknown> {
  // Forgets earlier tips but keeps the empty implementation. Without this, a tap that shows no tip
  // would return the text of an older one instead of undefined.
  tips.mockClear();
  await driver.tap(control);
  return tips.mock.lastCall?.[0];
}

// Each row gives the milliseconds since the season opened, then the expected lock, gray state,
// label and time text. The season ends after 12 days and closes after 14, so one day in leaves 12
// - 1 = 11 days, day 13 falls between end and close, and day 15 is past both.
it.each([
  ['one second before the season', -1000, [true, false, Language.x43, `00:00:01${Language.p381}`]],
  ['while the season is running', DAY, [false, false, Language.x44, `11天00:00:00${Language.x111}`]],
  ['while rewards can be claimed', 13 * DAY, [false, false, Language.x43, '']],
  ['after the season', 15 * DAY, [true, true, '', '']],
])("labels the theatre's entrance by the phase of the season: %s", (_, since, plate) => {
  const { buildingStarMainVO: season } = re;
  const known = season.globalInfo;
  const openTime = 1_000_000_000_000;
  // Freezes the server time at an exact distance from `openTime`, so the countdown text can be
  // compared to the second.
  const now = vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(openTime + since);
  season.setGlobalInfo(
    new CmdBuildingStarGlobalInfo({ openTime, endTime: openTime + 12 * DAY, closeTime: openTime + 14 * DAY } as never),
  );
  const item = new BuildingStarMainNameItem();
  item.setData(BuildingStarMainRefMgr.it.getBuildingStarMainRefDicttRefById(2)!);
  // While the time box is hidden its labels are not compared. Two empty strings take their place,
  // which is what the row for a finished season expects.
  const line = item.boxTime.visible ? [item.labRankName.text, item.labTime.text] : ['', ''];
  expect([item.imgLock.visible, item.imgBg.gray, ...line]).toEqual(plate);
  item.destroy();
  // Puts the real season back, and the next line the real clock, because the tests below go on in
  // the same game.
  season.setGlobalInfo(known);
  now.mockRestore();
});

it("explains why closed rooms of the theatre can't be entered", async () => {
  await driver.open('BuildingStarMainView');
  // The taps run one after the other, and each clears the tip before it, so the two texts can't be
  // mixed up.
  expect([await tipAfterTap('view3'), await tipAfterTap('view4')]).toEqual([Language.x90, Language.p4]);
  GetWayMgr.it.pushMediatorOfId(11902);
  await driver.sees('BuildingStarPearOrchardView');
  // The view is visible before the ranking has arrived, so the test waits for the data before it
  // taps.
  await driver.until(() => re.myTotalRankVO !== null);
  // Without a contract this control only gives a tip. After the contract is signed, a later test
  // opens the acts with the same control.
  expect(await tipAfterTap('viewProject6')).toBe(Language.x96);
});

it("shows the player's rank in the audition for a role", () => {
  const cell = new BuildingStarPearOrchardAuditionItem();
  const known = re.buildingStarAuditionVO;
  // Renders the item as if the player had the given rank. The made-up entry is returned for one
  // lookup only, after which the spy passes calls to the real method, so no rank leaks into the
  // next call.
  const stand = (myRank: number): unknown[] => {
    const entry = new CmdBuildingStarAuditionPlayInfo({ difficultyRefId: ROLE, isAttend: true, myRank });
    vi.spyOn(known, 'getCmdBuildingStarPlayInfo').mockReturnValueOnce(entry);
    cell.setData(ROLE);
    return [cell.labRank.text, cell.labRank.color, cell.imgSucLabel.skin];
  };
  // Ranks 10 and 11 lie on either side of the limit: the text and color follow the same pattern,
  // but the image changes. Rank 0 means no rank, which gives a fixed text in another color.
  expect([stand(10), stand(11), stand(0)]).toEqual([
    ['第10名', '#57a74f', 'ui/common/gg_210.png'],
    ['第11名', '#57a74f', 'ui/common/gg_209.png'],
    [Language.p174, '#ea4d49', 'ui/common/gg_209.png'],
  ]);
  cell.setData(LARGER_ROLE);
  expect(cell.btnStartShow.gray).toBe(true);
  grant(player, [{ id: ZI_MING, count: 60 }]);
  // Sets the item again on each attempt, since it has to read the new amount once the grant has
  // arrived. The promise is returned so that the test waits for it.
  return driver.until(() => {
    cell.setData(LARGER_ROLE);
    return !cell.btnStartShow.gray;
  });
});

it('removes the roles from the audition page when the player signs a contract', async () => {
  grant(
    player,
    LANTERNS.map((id) => ({ id, count: 1 })),
  );
  await driver.open('BuildingStarPearOrchardAuditionView');
  await re.sendBuildingStarAuditionStart(AUDITION, ROLE, LANTERNS);
  const { boxNone, listAudition } = ViewMgr.it.getMediator('BuildingStarPearOrchardAuditionView')!.ui;
  // Proves that there were roles to remove. Otherwise the empty list at the end would say nothing
  // about the contract.
  expect(listAudition.array).not.toEqual([]);
  // The view asks for the roles again when the contract is signed, and fills its list from the
  // answer. The contract stays in force for the tests of the acts below.
  await re.sendBuildingStarCastSignReq(AUDITION);
  await driver.until(() => boxNone.visible);
  expect([listAudition.array, boxNone.content.text]).toEqual([[], Language.x97]);
  await driver.closeView('BuildingStarPearOrchardAuditionView');
});

it('lets a tired player continue an act that has already started', async () => {
  const [first, second] = BuildingStarPlayStageRefMgr.it.getbuildingStarPlayStageTypeRefs(1, 1);
  const cell = new BuildingStarPearOrchardShowItem();
  // Shows the act in the item anew and tells whether its button is active, so each call reflects
  // the goods that the player has at that moment.
  const canPlay = (act = first!): boolean => {
    cell.setData(act);
    return !cell.btnStartShow.gray;
  };
  // Leave the player with the minimum mood and enthusiasm and the maximum fatigue for starting an act.
  deduct(
    player,
    [XIN_QING, JI_JI].map((id) => ({ id, count: ownedCount(player, id) - 10 })),
  );
  grant(player, [{ id: PI_LAO, count: 45 }]);
  await driver.until(() => canPlay());
  expect(canPlay(second)).toBe(false);
  await re.sendBuildingStarCastStartReq(AUDITION, 1);
  await driver.until(() => canPlay());
  // Starting the act took the 10 mood that was left and raised fatigue from 45 to 60. The player
  // is now below the minimum for a start, yet the button stays active because the act has begun.
  expect([ownedCount(player, XIN_QING), ownedCount(player, PI_LAO), cell.listItem.visible]).toEqual([0, 60, false]);
  expect(await tipAfterTap('viewProject5')).toBe(Language.x97);
});

// Needs the signed contract and the theatre view left open above, and leaves the view of the acts
// open for the next test.
it("hides the scroll arrow at the end of a play's description", async () => {
  await driver.tap('viewProject6');
  await driver.sees('BuildingStarPearOrchardShowView');
  const { imgArrow, palCount } = ViewMgr.it.getMediator('BuildingStarPearOrchardShowView')!.ui;
  expect(imgArrow.visible).toBe(true);
  // The end of the scroll bar is the end of the text, so there is nothing left for the arrow to
  // point to.
  palCount.scrollTo(0, palCount.vScrollBar.max);
  expect(imgArrow.visible).toBe(false);
});

it("refreshes the list of acts when the player's mood has recovered", async () => {
  ViewMgr.it.getMediator('BuildingStarPearOrchardShowView')!.ui.listOrchardShow.scrollTo(1);
  await driver.settle();
  // The mood is still 0 from starting the act, which is why the list offers a rest here. After the
  // grant of 50 the open list has to drop that text by itself.
  expect(await driver.text('listOrchardShow')).toContain(Language.restTea);
  grant(player, [{ id: XIN_QING, count: 50 }]);
  await driver.settle();
  expect(await driver.text('listOrchardShow')).not.toContain(Language.restTea);
});

it('offers no roles in an audition after the player has left the play', async () => {
  // Ends the contract, so tests that need one must stand above this. The list stays empty, but the
  // page now gives a different reason than it did while the contract was in force.
  await re.sendBuildingStarCastGiveUpReq(AUDITION);
  await driver.open('BuildingStarPearOrchardAuditionView');
  const { boxNone, listAudition } = ViewMgr.it.getMediator('BuildingStarPearOrchardAuditionView')!.ui;
  await driver.until(() => boxNone.visible);
  expect([listAudition.array, boxNone.content.text]).toEqual([[], Language.decided]);
});

it("lets the player hide the theatre's login popup until the next day", async () => {
  showTroupePopup();
  await driver.sees('BuildingStarLoginPumpDialog');
  // Sets the same stored choice that the checkbox in the dialog is bound to, without tapping it.
  await popupHiddenToday(Language.m123).set(true);
  await driver.closeView('BuildingStarLoginPumpDialog');
  showTroupePopup();
  // Gives the popup time to appear, so that its absence in the next check means something.
  await driver.settle();
  expect(driver.views()).not.toContain('BuildingStarLoginPumpDialog');
  // The spy still calls the real getter while the argument is worked out, so the mocked time is
  // the current time plus one day.
  const tomorrow = vi.spyOn(TimerUtils, 'serverTime', 'get').mockReturnValue(TimerUtils.serverTime + DAY);
  expect(popupHiddenToday(Language.m123).get()).toBe(false);
  tomorrow.mockRestore();
});
