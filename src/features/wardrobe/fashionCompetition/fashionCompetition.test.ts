import { expect, it, vi } from 'vitest';
import { RPMgr } from '#data/redpoint/RPMgr';
import { EmailProxy } from '#features/people/email/EmailProxy';
import { RPPath } from '#framework/enums/RPPath';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { NetRefusal } from '#framework/net/NetRefusal';
import { syncServerTime } from '#framework/time/syncServerTime';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { driver } from '#tests/driver/headless';
import { startTestGame } from '#tests/driver/play';
import { DAY, FIRST_MONDAY, HOUR } from '#world/Clock';
import { clothingRows, suitRows } from '#world/kit/clothes';
import { befriend, endFriendship } from '#world/kit/friends';
import { grant, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { Client } from '#world/testing/Client';
import { setStartLevel } from '#world/testing/past';
import { fashionCompetitionCtrl } from './badges';
import { entryBaseScore, likesStartTime } from './CompetitionRules';
import { FashionCompetitionProxy, LIKE_ITEM, LikeType } from './FashionCompetitionProxy';

const LANTERNS = 101;

const { world, player } = await startTestGame((world) => {
  const { clock, store } = world;
  setStartLevel(world, 14);
  // Start on a Monday at 11:00, a week after the server opened.
  clock.leap(clock.startOf((clock.weekOf() + 1) * 7 + FIRST_MONDAY / DAY) + 11 * HOUR - clock.now());
  store.data.openTime = clock.now() - 7 * DAY;
});
const { re } = FashionCompetitionProxy;

const topView = (): string | undefined => driver.views().at(-1);
const isBadgeLit = (...path: string[]): boolean => RPMgr.isShow(fashionCompetitionCtrl.path(...path));
const { FC_JOIN_BTN, FC_TO_LIKE_BTN, FC_TO_LIKE_BTN_CAN, FC_TAKE_FRIEND } = RPPath;
const lanterns = suitRows.get(LANTERNS)!.clothingRefIds;
async function advanceTime(ms: number): Promise<void> {
  world.clock.leap(ms);
  await syncServerTime();
  await re.sendCmdFashionCompetitionInfoReqMsg();
  await driver.settle();
}
/** Waits until the dressing room has loaded the last entry, which would otherwise mix with newly chosen clothes. */
const waitForClothes = (): Promise<void> => driver.until(() => ViewMgr.it.getMediator('DressMainView')!.isGuideReady);
const wearLanterns = async (): Promise<void> => {
  await driver.settle();
  await waitForClothes();
  AppFacade.it.sendNotification(NotifyName.DRESS_SELECT_OTHER_PLAYER, lanterns);
  await driver.tap('btnSave');
};

it('allows likes from Tuesday noon, on a new server from its first day at noon', () => {
  const rules = { likeTime: 129_600, likeTime2: 43_200 };
  const monday = 100 * DAY;
  expect(likesStartTime(rules, monday, monday)).toBe(monday + 36 * HOUR);
  expect(likesStartTime(rules, monday, monday - 3 * DAY)).toBe(monday + 36 * HOUR);
  expect(likesStartTime(rules, monday, monday + 4 * DAY)).toBe(monday + 4 * DAY + 12 * HOUR);
});

it('counts recommended clothes twice in the score of a competition entry', () => {
  const outfit = lanterns.map((piece) => clothingRows.get(piece)!);
  expect([
    entryBaseScore(outfit, ''),
    entryBaseScore(outfit, `${lanterns[0]}`),
    entryBaseScore(outfit, lanterns.join(',')),
  ]).toEqual([150, 180, 300]);
});

it('hides the like button if no friend has entered the competition', async () => {
  await driver.open('FashionCompetitionRankView', [2, 2, '', '']);
  await driver.settle();
  const { btnLike, listRank } = ViewMgr.it.getMediator('FashionCompetitionRankView')!.ui;
  expect([listRank.length, btnLike.visible]).toEqual([0, false]);
  await driver.closeView('FashionCompetitionRankView');
});

it("asks for confirmation before it replaces the player's competition entry", async () => {
  grant(
    player,
    lanterns.map((id) => ({ id, count: 1 })),
  );
  await driver.until(() => isBadgeLit(FC_JOIN_BTN));
  ViewMgr.it.push('FashionCompetitionView');
  await driver.settle();
  expect([await driver.text('btnJoin'), await driver.text('lbScore')]).toEqual([Language.fc03, `${Language.fc02}: -`]);
  await driver.tap('btnJoin');
  await driver.sees('DressMainView');
  expect(isBadgeLit(FC_JOIN_BTN)).toBe(false);
  await wearLanterns();
  await driver.sees('FashionCompetitionView');
  expect([await driver.text('btnJoin'), await driver.text('lbScore')]).toEqual([
    Language.fc04,
    `${Language.fc02}: 150`,
  ]);
  expect(re.getFcDressClothes()).toEqual(lanterns);

  await driver.tap('btnJoin');
  await driver.sees('DressMainView');
  await driver.settle();
  await waitForClothes();
  AppFacade.it.sendNotification(NotifyName.DRESS_PUT_ON_CLOTHES, [lanterns[4]!]);
  await driver.tap('btnSave');
  await driver.sees('CommonAlertDialog');
  await driver.tap('btnConfirm');
  await driver.sees('FashionCompetitionView');
  expect(await driver.text('lbScore')).toBe(`${Language.fc02}: 120`);
});

it('refuses likes before Tuesday noon, and keeps the like view closed', async () => {
  await expect(re.sendCmdFashionCompetitionDressReqMsg([506104, 508104])).rejects.toBeDefined();
  await re.sendCmdFashionCompetitionQueryReqMsg();
  expect(re.getHasClothes()).toBe(true);
  await expect(re.sendCmdFashionCompetitionLikeReqMsg(LikeType.pair, 0)).rejects.toBeDefined();
  expect([re.canToLikeOther().can, isBadgeLit(FC_TO_LIKE_BTN)]).toEqual([false, false]);
  await driver.tap('btnToLike');
  expect(topView()).toBe('FashionCompetitionView');
});

it('shows the next pair of outfits a second after the player has liked one', async () => {
  await advanceTime(26 * HOUR);
  await driver.until(() => isBadgeLit(FC_TO_LIKE_BTN, FC_TO_LIKE_BTN_CAN));
  await driver.tap('btnToLike');
  await driver.until(() => driver.views().includes('FashionCompetitionLikeView'));
  const view = () => ViewMgr.it.getMediator('FashionCompetitionLikeView')!.ui;
  await driver.until(() => view().side1.visible);
  const likes = ownedCount(player, LIKE_ITEM);
  const deeds: string[] = [];
  world.events.on('happened', (_, what) => deeds.push(what));
  // The first request for the next pair is refused, so the client has to retry it.
  vi.spyOn(re, 'sendCmdFashionCompetitionQueryReqMsg').mockRejectedValueOnce(new NetRefusal(1));
  await driver.tap('btnLike1');
  await driver.until(() => view().lbName0.text !== '' && view().lbName1.text !== '');
  expect([ownedCount(player, LIKE_ITEM), re.totalLikeCount]).toEqual([likes - 1, 1]);
  // The like must be reported as an action, so that tasks can count it.
  expect(deeds).toContain('fashionLike');
  await driver.until(() => !view().imgName0.visible && view().side0.visible);
  // The player can like only one of the two entries in the view.
  const twice = [0, 1].map((place) => re.sendCmdFashionCompetitionLikeReqMsg(LikeType.pair, place));
  expect((await Promise.allSettled(twice)).map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
  await driver.closeView('FashionCompetitionLikeView');
});

it("lets the player like each friend's outfit only once a day", async () => {
  // Skip players that the previous test has liked: the player can like each outfit only once a day.
  const friends = botsOf(player)
    .filter(({ id }) => !re.targetIsLike(id))
    .slice(0, 3);
  for (const friend of friends) befriend(player, friend);
  await re.sendCmdFashionCompetitionFriendRankReqMsg();
  await driver.until(() => isBadgeLit(FC_TAKE_FRIEND));
  await driver.tap('btnLikeFriend');
  await driver.until(() => driver.views().includes('FashionCompetitionRankView'));
  // Responses arrive in order: the view's own request for the list of friends is answered before this one.
  await re.sendCmdFashionCompetitionFriendRankReqMsg();
  await driver.settle();
  const { btnLike, listRank } = ViewMgr.it.getMediator('FashionCompetitionRankView')!.ui;
  const chosen = friends[2]!.id;
  listRank.selectedIndex = listRank.array.findIndex(({ playerId }) => playerId === chosen);
  const count = re.getFriendLikeCount();
  await driver.tap('btnLike');
  await driver.until(() => re.getFriendLikeCount() > count);
  await driver.settle();
  expect([listRank.selectedItem!.playerId, re.targetIsLike(chosen)]).toEqual([chosen, true]);
  await expect(re.sendCmdFashionCompetitionLikeReqMsg(LikeType.friend, chosen)).rejects.toBeDefined();
  await expect(re.sendCmdFashionCompetitionLikeReqMsg(LikeType.friend, player.id)).rejects.toBeDefined();
  // A like for a former friend is refused, and the list is refreshed.
  const [gone] = friends;
  endFriendship(gone!, player);
  listRank.selectedIndex = listRank.array.findIndex(({ playerId }) => playerId === gone!.id);
  await driver.tap('btnLike');
  await driver.until(() => listRank.array.every(({ playerId }) => playerId !== gone!.id));
  listRank.selectedIndex = listRank.array.findIndex(({ playerId }) => playerId === chosen);
  await driver.settle();
  expect(btnLike.gray).toBe(true);
  await advanceTime(DAY);
  expect([await driver.text('lbFriendCount'), btnLike.gray]).toEqual(['0', false]);
  await driver.closeView('FashionCompetitionRankView');
});

it("updates the player's score when a friend likes the entry", async () => {
  const [other, friend] = await Client.enter(world, 'b');
  befriend(player, friend);
  const score = () => Number(re.getFcInfo()!.baseInfo!.score);
  const before = score();
  await other.send(CmdCode.FashionCompetitionLike, { type: LikeType.friend, targetId: player.id });
  await driver.until(() => score() > before);
  other.socket.close();
});

it.each([
  ['tip if nobody took part in the round', 20, [[Language.fc22]], false],
  ['placeholder if there was no previous round', 1, [], true],
])('explains an empty ranking of the previous round: %s', async (_, round, told, isSigned) => {
  await driver.open('FashionCompetitionRankView', [1, round, '', '']);
  const tips = vi.spyOn(gameHooks, 'showTips').mockReturnValue();
  await driver.tap('listTime/1');
  await driver.settle();
  const { boxNone } = ViewMgr.it.getMediator('FashionCompetitionRankView')!.ui;
  expect([tips.mock.calls, boxNone.visible]).toEqual([told, isSigned]);
  tips.mockRestore();
  await driver.closeView('FashionCompetitionRankView');
});

it("mails the competition's rank rewards when a new round begins on Monday", async () => {
  const { round } = re.getFcInfo()!;
  await expect(re.sendCmdFashionCompetitionLikeRewardReqMsg()).rejects.toBeDefined();
  const before = driver.views();
  await driver.open('FashionCompetitionLikeView', [round]);
  await driver.open('FashionCompetitionRankView', [1, round, '', '']);
  await advanceTime(6 * DAY);
  // The like view and the ranking show last week's round, so they close.
  expect(driver.views()).toEqual(before);
  expect([re.getFcInfo()!.round, re.isJoinActivity()]).toEqual([round + 1, false]);
  const letter = EmailProxy.re.getEmailList().find(({ vo }) => vo.title === '时尚大赛名次奖励');
  expect(letter?.vo.attachment).toMatch(/200068/);
  const { rank } = await re.sendCmdFashionCompetitionRankQueryReqMsg(round);
  expect(rank.find(({ playerId }) => playerId === player.id)?.look?.clothingRefId).toHaveLength(4);
  const scores = rank.map(({ playerScore }) => Number(playerScore));
  expect(scores).toEqual(scores.toSorted((a, b) => b - a));
});
