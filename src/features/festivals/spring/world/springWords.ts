import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { DAY, MINUTE, SECOND } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { areFriends, friendsOf } from '#world/kit/friends';
import { deduct, grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { publicProfile, requirePlayer } from '#world/kit/people';
import { defineReaction } from '#world/kit/reactions';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { canGiveWord } from '../SpringRules';
import { springFestivalConfigRef, springFestivalScrollsRef } from '../tables';
import { type Gift, isWordTradeOpen, type SpringRun, springFestival, type Wish } from './springSeason';

/** Delay before a bot answers a player's request for a word. */
const ANSWERED_WITHIN = MINUTE;
/** Maximum number of saved requests for words per player, and also of saved gifts. */
const MAX_SAVED_TRADES = 50;

const wordsIn = ({ rows }: SpringRun): number[] =>
  rows(springFestivalScrollsRef).flatMap(({ needItem }) => resolveGoods(needItem).map(({ id }) => id));
const today = ({ world }: Player): number => world.clock.dayOf();

/** Number of copies of words that a friend can spare: all but the last of each word. Bots: one word a day in total. */
function spareOf(player: Player, friend: Player, run: SpringRun): number {
  if (friend.isNeighbour) return run.words.helpedOn === today(player) ? 0 : 1;
  return wordsIn(run).reduce((sum, word) => sum + Math.max(0, ownedCount(friend, word) - 1), 0);
}

function friendOf(player: Player, run: SpringRun, friend: Player) {
  const { nickname, playerPersonality = [] } = publicProfile(friend);
  return { playerId: friend.id, playerName: nickname, playerPersonality, count: spareOf(player, friend, run) };
}

const askedOf = ({ words }: SpringRun, id: number) => ({
  playerId: id,
  askTimeInfos: Object.entries(words.asked[id] ?? {}).map(([word, lastAskTime]) => ({
    itemId: Number(word),
    lastAskTime,
  })),
});

function wishVO(world: World, { uid, time, askId, itemId, isGive }: Wish) {
  const { nickname: askPlayerName, playerPersonality: askPlayerPersonality = [] } = publicProfile(
    requirePlayer(world, askId),
  );
  return { uid, time, askId, itemId, isGive, askPlayerName, askPlayerPersonality };
}

function giftVO(world: World, { uid, time, fromId, toId, itemId }: Gift) {
  const [from, to] = [fromId, toId].map((id) => publicProfile(requirePlayer(world, id)));
  return {
    uid,
    time,
    itemId,
    fromId,
    toId,
    fromPlayerName: from!.nickname,
    fromPlayerPersonality: from!.playerPersonality ?? [],
    toPlayerName: to!.nickname,
    toPlayerPersonality: to!.playerPersonality ?? [],
  };
}

/**
 * Sends a player's request for a word to a friend, and saves it with the friend. Does nothing if the friend is a bot or
 * doesn't take part in the festival.
 */
function saveWish(from: Player, to: Player, itemId: number): void {
  const [run] = springFestival.runs(to);
  if (!run || to.isNeighbour) return;
  const time = to.world.clock.now();
  const one = { uid: `${time}-${from.id}-${itemId}`, time, askId: from.id, itemId, isGive: false };
  run.words.wishes = [...run.words.wishes, one].slice(-MAX_SAVED_TRADES);
  run.words.isNews ||= !to.isOnline;
  to.tell(CmdCode.SpringFestivalAskInfoBc, { record: wishVO(to.world, one) });
}

const answer = defineReaction(
  'springWord',
  (neighbour, { from, itemId }: { readonly from: number; itemId: number }) => {
    const player = requirePlayer(neighbour.world, from);
    const [run] = springFestival.runs(player);
    if (!run || !isWordTradeOpen(run) || !areFriends(player, neighbour) || run.words.helpedOn === today(player)) return;
    run.words.helpedOn = today(player);
    deliverWord(neighbour, player, itemId);
  },
);

function askFor(player: Player, run: SpringRun, itemId: number, targetId: number): Player[] {
  const now = player.world.clock.now();
  const pause = run.rows(springFestivalConfigRef).at(-1)!.askCDTime * SECOND;
  const friends = friendsOf(player).filter(({ id }) => !targetId || id === targetId);
  if (friends.length === 0) throw new Refusal('只能向好友求字');
  const ready = friends.filter(({ id }) => (run.words.asked[id]?.[itemId] ?? 0) + pause <= now);
  if (ready.length === 0) throw new Refusal('刚刚问过啦，等等再问');
  for (const friend of ready) {
    run.words.asked[friend.id] = { ...run.words.asked[friend.id], [itemId]: now };
    saveWish(player, friend, itemId);
    answer(friend, { from: player.id, itemId }, ANSWERED_WITHIN);
  }
  return ready;
}

/** Grants a word to a friend, and saves the gift in both players' histories. Doesn't deduct the giver's copy. */
function deliverWord(from: Player, to: Player, itemId: number): void {
  const { world } = from;
  const time = world.clock.now();
  const gift = { uid: `${time}-${from.id}-${itemId}`, time, fromId: from.id, toId: to.id, itemId };
  if (!to.isNeighbour) grant(to, [{ id: itemId, count: 1 }]);
  for (const one of [from, to]) {
    const [run] = one.isNeighbour ? [] : springFestival.runs(one);
    if (!run) continue;
    run.words.gifts = [...run.words.gifts, gift].slice(-MAX_SAVED_TRADES);
    run.words.isNews ||= !one.isOnline;
    one.tell(CmdCode.SpringFestivalSendInfoBc, { record: giftVO(world, gift) });
  }
}

function give(player: Player, run: SpringRun, friend: Player, itemId: number, uid = ''): void {
  if (!areFriends(player, friend) || springFestival.runs(friend).length === 0)
    throw new Refusal('只能送给一起过节的好友');
  if (!canGiveWord(ownedCount(player, itemId))) throw new Refusal('每个字都要给自己留一张');
  const asked = run.words.wishes.find((one) => one.uid === uid);
  if (uid && (!asked || asked.isGive || asked.askId !== friend.id || asked.itemId !== itemId))
    throw new Refusal('这个愿望已经有人满足了');
  deduct(player, [{ id: itemId, count: 1 }]);
  if (asked) asked.isGive = true;
  if (friend.isNeighbour) run.words.helpedOn = 0;
  deliverWord(player, friend, itemId);
}

/**
 * Once a day, a bot among the player's friends asks for a word, an item for the festival's scrolls. If possible, the
 * bot chooses a word that the player owns more than once.
 */
defineBotHabit('springWish', DAY, (neighbour, players, random) => {
  for (const player of players) {
    const [run] = springFestival.runs(player);
    if (!run || !isWordTradeOpen(run) || run.words.wishedOn === today(player) || !areFriends(player, neighbour))
      continue;
    run.words.wishedOn = today(player);
    const all = wordsIn(run);
    const spare = all.filter((word) => canGiveWord(ownedCount(player, word)));
    const choice = spare.length > 0 ? spare : all;
    saveWish(neighbour, player, pickRandom(choice, random)!);
  }
});

/** Repeats the latest request or gift that the player missed while offline, so that the client shows the badge. */
function repeatMissedBroadcast(player: Player, { words }: SpringRun): void {
  if (!words.isNews) return;
  words.isNews = false;
  const [wish, gift] = [words.wishes.at(-1), words.gifts.at(-1)];
  if (wish) player.tell(CmdCode.SpringFestivalAskInfoBc, { record: wishVO(player.world, wish) });
  else if (gift) player.tell(CmdCode.SpringFestivalSendInfoBc, { record: giftVO(player.world, gift) });
}

/** Refuses to trade items that aren't words of the festival's scrolls, and any word after the trading phase. */
function requireTradableWord(run: SpringRun, itemId = 0): void {
  if (!isWordTradeOpen(run)) throw new Refusal('集字已经结束啦');
  if (!wordsIn(run).includes(itemId)) throw new Refusal('春联里没有这个字');
}

export const requestHandlers: Handlers = {
  [CmdCode.SpringFestivalScrollsItemInfo]: springFestival.always((_, __, run) => ({
    infos: Object.keys(run.words.asked).map((id) => askedOf(run, Number(id))),
  })),
  [CmdCode.SpringFestivalScrollsItemFriendInfo]: springFestival.always((player, _, run) => ({
    friendInfos: friendsOf(player).map((friend) => friendOf(player, run, friend)),
  })),
  [CmdCode.SpringFestivalScrollsItemAsk]: springFestival.play((player, { itemId = 0, targetId = 0 }, run) => {
    requireTradableWord(run, itemId);
    return { infos: askFor(player, run, itemId, targetId).map(({ id }) => askedOf(run, id)) };
  }),
  [CmdCode.SpringFestivalScrollsItemGive]: springFestival.play((player, { targetId, itemId, uid }, run) => {
    requireTradableWord(run, itemId);
    const friend = requirePlayer(player.world, targetId);
    give(player, run, friend, itemId, uid);
    return { friendInfo: friendOf(player, run, friend) };
  }),
  [CmdCode.SpringFestivalScrollsItemRecord]: springFestival.always((player, _, run) => {
    repeatMissedBroadcast(player, run);
    const { words } = run;
    const gifts = words.gifts.map((gift) => giftVO(player.world, gift));
    // Leave out unfulfilled requests of former friends: only friends can be given a word.
    const isOpen = ({ askId, isGive }: Wish): boolean =>
      isGive || areFriends(player, requirePlayer(player.world, askId));
    return {
      askList: words.wishes.filter(isOpen).map((one) => wishVO(player.world, one)),
      friendGiveList: gifts.filter(({ fromId }) => fromId !== player.id),
      myGiveList: gifts.filter(({ fromId }) => fromId === player.id),
    };
  }),
};
