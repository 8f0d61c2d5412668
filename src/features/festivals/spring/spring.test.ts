/*
 * Plays through the spring festival in a headless game: a red packet rain, daily red packets,
 * words traded with friends, scrolls, the word shop and the end of the festival. The tests share
 * one game, which starts once when the module loads, so they depend on their order. Goods, claimed
 * rewards and the clock carry over from one test to the next, and the last test moves the clock
 * past the festival's end. Several tests overwrite fields of the client's record with
 * `Object.assign` to get special data, and put the old values back when later tests need them.
 */
import { expect, it, vi } from 'vitest';
import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { stage } from '#engine/Stage';
import type { Label } from '#engine/ui/Label';
import { syncServerTime } from '#framework/time/syncServerTime';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { ViewName } from '#framework/view/Views';
import { driver } from '#tests/driver/headless';
import { closeRewardDialog, startTestGame } from '#tests/driver/play';
import type { RedPackMainUI } from '#ui/spring/RedPackMain';
import type { RedPackRainDialogUI } from '#ui/spring/RedPackRainDialog';
import type { ScrollsViewUI } from '#ui/spring/ScrollsView';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { befriend, endFriendship } from '#world/kit/friends';
import { grant, ownedCount } from '#world/kit/goods';
import { botsOf } from '#world/kit/people';
import { advanceToMondayNoon, setStartLevel } from '#world/testing/past';
import { partBadgePath, redPacksFestivalPart, scrollsFestivalPart } from './festival';
import { SpringProxy } from './SpringProxy';
import type { RedPackRow } from './view/item/RedPackItem';
import type { SpringMain } from './view/SpringMain';
import { springFestival } from './world/springSeason';

const SPRING = 212531;
const { world, player } = await startTestGame((made) => {
  advanceToMondayNoon(made, 28);
  setStartLevel(made, 30);
});
const { re } = SpringProxy;
const top = (): string | undefined => driver.views().at(-1);
/**
 * Looks the record up on each call instead of keeping it, so that conditions in `driver.until`
 * also notice when the record has been replaced.
 */
const record = () => re.records.get()!;
const rain = () => ViewMgr.it.getMediator('RedPackRainDialog')!.ui as RedPackRainDialogUI;
/** Falling red packets that have moved below the counters, so that they can be tapped. */
const falling = (): Node[] => rain().boxRain.children.filter((one) => one.hasListener('mousedown') && one.y > 400);
/** Waits until `view` opens automatically. Closes all other views that open before it. */
const waitForPopup = (view: ViewName): Promise<void> =>
  driver.until(() => {
    const open = top() as ViewName;
    // The main city stays open because it is the base on which the popups appear.
    if (open !== view && open !== 'MainCityView') ViewMgr.it.popByName(open);
    return open === view;
  });

/** Sends pointer events to the centre of a node. */
function press(node: Node): void {
  // Pressing goes through the stage at real coordinates, so hit testing and the packet's touch
  // area take part, unlike when the listener is called directly.
  const { x, y } = node.centre();
  stage.pointer('down', x, y);
  stage.pointer('up', x, y);
}

it('reopens the red packet mini-game until the player has claimed its reward', async () => {
  await waitForPopup('RedPackRainDialog');
  await driver.closeView('RedPackRainDialog');
  // No result has been sent yet, so the loop that `springFeature` starts, which runs every 3
  // seconds, offers the game again.
  await waitForPopup('RedPackRainDialog');
  await driver.until(() => falling().length > 1);
  const [first, second] = falling();
  // The first packet is pressed twice on purpose. Catching it removes its listener, so three
  // presses must count as two packets.
  for (const packet of [first!, first!, second!]) press(packet);
  const { boxResult, lbNewYear, lbPartners } = rain();
  // The type of each falling packet is random, so only the sum of both counters is predictable.
  // The separate counts are kept to compare them with the server's result.
  const caught = [lbPartners, lbNewYear].map(({ text }) => Number(text));
  expect(caught[0]! + caught[1]!).toBe(2);
  // Lets the whole game time pass. The countdown then ends the game and sends the counts, and the
  // server's answer makes the result visible.
  await driver.advance(record().config[0]!.redPackRainTime * SECOND);
  await driver.until(() => boxResult.visible);
  expect(springFestival.runs(player)[0]!.rains.results).toMatchObject([
    { countInfo: [{ count: caught[0] }, { count: caught[1] }], isOpenReward: false },
  ]);
  // The dialog with the rain's result opens again until the player has claimed the reward.
  await driver.closeView('RedPackRainDialog');
  await waitForPopup('RedPackRainDialog');
  await driver.tap('btnOK');
  await closeRewardDialog();
  expect(springFestival.runs(player)[0]!.rains.results[0]!.isOpenReward).toBe(true);
});

it("shows a badge until the player has taken today's red packet", async () => {
  await waitForPopup('RedPackOpenDialog');
  // Without further steps, the path is that of the red packet part itself.
  const badge = partBadgePath(redPacksFestivalPart(record())!);
  await driver.until(() => RPMgr.isShow(badge));
  await driver.tap('imgEnvelope');
  await driver.sees('RedPackGetDialog');
  await driver.tap('btnGet');
  await closeRewardDialog();
  await driver.until(() => !RPMgr.isShow(badge));
  expect([record().redPackIds, re.isPopup]).toEqual([[1], true]);
});

it('sorts red packets by id', async () => {
  // Reverses the rows so that the ascending ids expected below can only come from sorting in the
  // view.
  Object.assign(record(), { redPacks: [...record().redPacks].reverse() });
  await driver.open('RedPackMain');
  const { list } = ViewMgr.it.getMediator('RedPackMain')!.ui as RedPackMainUI;
  expect(list.array.map(({ pack }: RedPackRow) => pack.refId)).toEqual([1, 2, 3, 4, 5, 6, 7]);
  // Start times are stored as seconds of the day, so 28800 appears as 08:00. The view joins them
  // with full-width spaces.
  expect(await driver.text('lbRain')).toContain('08:00　12:00　18:00　21:00');
  await driver.closeView('RedPackMain');
});

it("scrolls to today's red packet when the list opens", async () => {
  // The spy still calls the real method while the argument is computed, so the mocked value is the
  // real midnight plus six days. Only the comparison of days shifts; `serverTime` stays as it is,
  // and so do the visible parts of the festival.
  const day = vi.spyOn(TimerUtils, 'getNowZeroPoint').mockReturnValue(TimerUtils.getNowZeroPoint() + 6 * DAY);
  await driver.open('RedPackMain');
  await driver.settle();
  const { list } = ViewMgr.it.getMediator('RedPackMain')!.ui as RedPackMainUI;
  // The badge belongs to the packet that is due on the mocked day. Finding it among the list's
  // cells shows that the list has scrolled there.
  expect(list.cells.map(({ boxPack }) => RPMgr.isShowByNode(boxPack))).toContain(true);
  await driver.closeView('RedPackMain');
  day.mockRestore();
});

it("updates the wish tree's badge in the main view of the festival", async () => {
  const { parts } = record();
  // Adds a fourth part, copied from the third, to check that the main view also fills its fourth
  // box.
  Object.assign(record(), { parts: [...parts, { ...parts[2], refId: 4 }] });
  await driver.open('SpringMain');
  const { box2, box4 } = (ViewMgr.it.getMediator('SpringMain') as SpringMain).ui;
  expect(box4.visible).toBe(true);
  const tree = partBadgePath(parts[1]!);
  // Checks both directions: the badge has to light up and go out again while the view stays open.
  for (const isLit of [true, false]) {
    // Answers true for the wish tree's path alone, so a badge bound to another part's path would
    // stay dark.
    const calls = vi.spyOn(RPMgr, 'isShow').mockImplementation((path) => path === tree && isLit);
    await driver.advance(SECOND);
    expect(RPMgr.isShowByNode(box2.imgPart)).toBe(isLit);
    // Restored within the loop, so that the next round spies on the real method again.
    calls.mockRestore();
  }
  await driver.closeView('SpringMain');
  // Later tests find the scrolls by their position among the visible parts, so the original parts
  // must return.
  Object.assign(record(), { parts });
});

it('lets friends give each other words for the festival scrolls', async () => {
  const friend = botsOf(player)[0]!;
  befriend(player, friend);
  const before = ownedCount(player, SPRING);
  // The second argument chooses the mode: false to ask friends for the word, true to give it to
  // them.
  await driver.open('ScrollsWordDialog', [SPRING, false]);
  await driver.until(() => record().friendInfos.size > 0);
  await driver.tap('list/0/btnFirst');
  await driver.until(() => record().asked.size > 0);
  // Gives the friend time to answer the request. The gift then shows up in `friendGiveList` and in
  // the player's goods.
  world.clock.leap(2 * MINUTE);
  await driver.until(() => record().friendGiveList.length === 1);
  expect(ownedCount(player, SPRING)).toBe(before + 1);
  const news = partBadgePath(scrollsFestivalPart(record())!, 'exchange', 'record');
  await driver.until(() => RPMgr.isShow(news));
  await driver.closeView('ScrollsWordDialog');

  // A day later the roles are swapped: the friend asks the player for a word.
  world.clock.leap(DAY);
  await driver.until(() => record().askList.length === 1);
  const [wish] = record().askList;
  // Makes sure that the player owns the wished word, whichever one the friend has chosen.
  grant(player, [{ id: wish!.itemId, count: 3 }]);
  const words = ownedCount(player, wish!.itemId);
  // `ownedCount` reads the simulated server and `getResItemNum` the client. The dialog must not
  // open before the client knows about the granted words.
  await driver.until(() => ItemUtils.getResItemNum(wish!.itemId) === words);
  await driver.open('ScrollsExchangeDialog');
  await driver.tap('tab/2');
  await driver.tap('listRecord/0/btnFirst');
  await driver.until(() => record().askList[0]!.isGive);
  // Giving costs exactly one word and adds one entry to the player's own list of gifts.
  expect([ownedCount(player, wish!.itemId), record().myGiveList.length]).toEqual([words - 1, 1]);
});

it('removes a former friend from the gift list when the server refuses a gift', async () => {
  const friend = botsOf(player)[0]!;
  // The previous test leaves this dialog open.
  await driver.closeView('ScrollsExchangeDialog');
  grant(player, [{ id: SPRING, count: 2 }]);
  await driver.open('ScrollsWordDialog', [SPRING, true]);
  // Wait for the list of friends, which the dialog requests when it opens.
  await driver.settle();
  // Ends the friendship only after the list has loaded, so the client still offers the former
  // friend and the server has to refuse the gift.
  endFriendship(friend, player);
  await driver.tap('list/0/btnFirst');
  await driver.tap('CommonAlertDialog/btnConfirm');
  // The refusal makes `springFeature` request the record again, which brings the list without the
  // friend.
  await driver.until(() => record().friendInfos.size === 0);
  await driver.closeView('ScrollsWordDialog');
  befriend(player, friend);
});

it('fits additional scrolls, words and rewards into the scrolls view', async () => {
  const { config, scrolls } = record();
  // Builds five needed words with consecutive ids: "1_212531_1,1_212532_1" and so on up to 212535.
  const needItem = [0, 1, 2, 3, 4].map((word) => `1_${SPRING + word}_1`).join();
  const collectAllReward = [1, 2, 3, 4, 5].map((count) => `1_200068_${count}`).join();
  Object.assign(record(), {
    scrolls: [{ ...scrolls[0], needItem }, ...scrolls.slice(1), { ...scrolls[1], refId: 6 }],
    config: [{ ...config[0], collectAllReward }],
  });
  await driver.open('ScrollsView');
  const { item1, item6, listItem } = ViewMgr.it.getMediator('ScrollsView')!.ui as ScrollsViewUI;
  // Hidden labels are left out, so that only the words on display are compared.
  const words = (item1.boxWords.children as Label[]).filter(({ visible }) => visible);
  expect(words.map(({ text }) => text)).toEqual(['春', '到', '福', '来', '花']);
  expect(item6.visible).toBe(true);
  await driver.tap('imgReward');
  // Five rewards don't fit into the list's width, so it must be scrollable.
  expect([listItem.length, listItem.width, listItem.scrollBar.max > 0]).toEqual([5, 408, true]);
  await driver.closeView('ScrollsView');
  Object.assign(record(), { config, scrolls });
});

it('shows a badge on the word shop as soon as the player can pay for an offer', async () => {
  const { exchanges } = record();
  // Leaves a single offer with a high price, so that the badge depends on this offer alone.
  Object.assign(record(), { exchanges: [{ ...exchanges[0], cost: '1_200068_999' }] });
  await driver.open('ScrollsShopView');
  const badge = partBadgePath(scrollsFestivalPart(record())!, 'shop');
  // The badge must be off first; otherwise the check after the grant would prove nothing.
  await driver.until(() => !RPMgr.isShow(badge));
  grant(player, [{ id: 200068, count: 999 }]);
  await driver.until(() => RPMgr.isShow(badge));
  await driver.closeView('ScrollsShopView');
  Object.assign(record(), { exchanges });
});

it('claims the reward of a complete scroll, and previews that of an incomplete one', async () => {
  const scrolls = record().scrolls;
  grant(player, [
    { id: SPRING, count: 1 },
    { id: SPRING + 1, count: 1 },
  ]);
  // Granting the negative of the owned count takes these words away completely, whatever earlier
  // tests have left, so the second scroll can't be completed.
  for (const id of [SPRING + 2, SPRING + 3]) grant(player, [{ id, count: -ownedCount(player, id) }]);
  await driver.settle();
  await driver.open('ScrollsView');
  const { listItem } = ViewMgr.it.getMediator('ScrollsView')!.ui as ScrollsViewUI;
  await driver.tap('item2/boxReward');
  expect(listItem.array.map((item) => item?.itemRefId)).toEqual([502153]);
  // A second tap on the same reward closes the preview.
  await driver.tap('item2/boxReward');
  expect(listItem.visible).toBe(false);
  await driver.tap('item1/boxReward');
  // The reward is a piece of clothing, which is shown on the player's figure.
  await driver.sees('DressDetailView');
  expect([ownedCount(player, 501153), record().scrollsRewardIds]).toEqual([1, [scrolls[0]!.refId]]);
});

it('closes the word trading dialog when the festival is over', async () => {
  await driver.open('ScrollsExchangeDialog');
  // Must stay in the last test: the festival remains over from here on.
  world.clock.leap(11 * DAY);
  // The leap moves only the simulated world's clock. The client has to fetch the new time before
  // it can notice the end.
  await syncServerTime();
  await driver.until(() => !driver.views().includes('ScrollsExchangeDialog'));
  expect(record().activity.isOver).toBe(true);
  // The badge of the trading dialog disappears, too, because the dialog can't be opened any more.
  await driver.until(() => !RPMgr.isShow(partBadgePath(scrollsFestivalPart(record())!, 'exchange')));
  await driver.open('SpringMain');
  expect(await driver.text('SpringMain/lbTime')).toMatch(/至 .*　已结束$/);
});
