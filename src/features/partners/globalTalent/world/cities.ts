/*
 * Keeps each player's friendships in the cities and answers the requests about them. Levels and
 * intimacy decide who is unlocked, and gifts raise the intimacy. The state lives in
 * `memory(player)`; `refresh` brings it up to date by unlocking friends and renewing the daily
 * gift counts, and runs on events, at a new day and before requests that work with friends.
 * Handlers then change the `Friend` objects in place, and `friendVO` turns them into answers.
 * Friendship levels aren't stored but derived from the intimacy each time.
 */
import { activityCopyPriceRef } from '#data/ref/tables/tables';
import { vipLevelRef } from '#features/payments/vip/tables';
import { soulmateRef } from '#features/story/soulmate/tables';
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eActivityCopyPrice } from '#framework/enums/activities';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdGlobalTalentVO, CmdSoulmateVO } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, type Goods, grant, ownedCount, RENOWN, resolveGoods } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { FIRST_BOX_LEVEL, friendshipLevelAt } from '../GlobalTalentRules';
import { globalTalentCityRef, globalTalentLevelRef, globalTalentRef } from '../tables';

const POSTCARD = 100052;
/** Intimacy that a gift adds, for both the friend and the city's soulmate. The player gets `GIFT_REWARD` per gift. */
const INTIMACY_PER_GIFT = 10;
const GIFT_REWARD: Goods = { id: 200125, count: 3 };

const cities = loadRows(globalTalentCityRef);
const people = loadRows(globalTalentRef);
const levels = loadRows(globalTalentLevelRef);
const men = loadRows(soulmateRef);
const vipLevels = loadRows(vipLevelRef);
/**
 * Used by position: the row at index 0 is the price of the first extra gift of a day, so the order
 * of the table matters.
 */
const prices = loadRows(activityCopyPriceRef).filter(({ type }) => type === eActivityCopyPrice.globalTalentStrength);

interface Friend {
  readonly refId: number;
  intimacy: number;
  /**
   * Number of gifts that the friend still accepts today. `bought` counts the extra gifts that the player has paid for
   * today.
   */
  left: number;
  /**
   * Doubles as the index in `prices` of the next extra gift.
   */
  bought: number;
  focus: boolean;
  /** Friendship levels whose reward box the player has claimed. */
  readonly taken: number[];
}

interface Memory {
  /**
   * Day on which the gift counts were last renewed; -1 until the first renewal.
   */
  day: number;
  readonly friends: Friend[];
  /** The player's intimacy with each soulmate, by soulmate id. */
  readonly soulmates: Record<number, number>;
  /** Id of the soulmate that the player has invited home; 0 for none. */
  favorite: number;
}

const memory = definePlayerState<Memory>('cities', () => ({ day: -1, friends: [], soulmates: {}, favorite: 0 }));

const levelsOf = (talent: number) => levels.filter(({ talentRefId }) => talentRefId === talent);
const levelOf = ({ refId, intimacy }: Friend): number => friendshipLevelAt(levelsOf(refId), intimacy);
/**
 * Needs a table row for each level that `friendshipLevelAt` can return for this friend.
 */
const dailyGiftLimit = (friend: Friend): number => levels.get(levelOf(friend), friend.refId)!.strengthLimit;

const friendVO = (friend: Friend): MessageBody<CmdGlobalTalentVO> => ({
  refId: friend.refId,
  levelVO: { level: levelOf(friend), intimacy: friend.intimacy },
  giftVO: { giftCount: friend.left, buyGiftCount: friend.bought },
  focus: friend.focus,
  rewardLevels: friend.taken,
});
/**
 * The intimacy comes from the player's memory, or is 0 for a soulmate not met yet. For bots the
 * caller passes a calculated value instead.
 */
const soulmateVO = (
  player: Player,
  soulmateRefId: number,
  intimacy = memory(player).soulmates[soulmateRefId] ?? 0,
): MessageBody<CmdSoulmateVO> => ({
  soulmateRefId,
  intimacy: { intimacy, level: 1 },
  clothingRefId: men.get(soulmateRefId)!.clothingRefId,
});

const openCities = ({ record }: Player) => cities.filter(({ unlockLevelRefId }) => unlockLevelRefId <= record.level);

/** Soulmate that a player has invited home. For a bot, the soulmate of one of the cities that its level unlocks. */
export function favoriteSoulmateOf(player: Player): MessageBody<CmdSoulmateVO> | null {
  const { favorite } = memory(player);
  if (!player.isNeighbour) return favorite ? soulmateVO(player, favorite) : null;
  const open = openCities(player);
  // The id picks the city, so a bot keeps the same soulmate as long as its open cities stay the
  // same: id 7 with 3 open cities gives index 1. With no open city the index is NaN, which finds
  // nothing, and the result is null.
  const city = open[player.id % open.length];
  // A bot of level 16 gets an intimacy of 10 × 16 = 160.
  return city ? soulmateVO(player, city.soulMateRefId, INTIMACY_PER_GIFT * player.record.level) : null;
}

/**
 * Unlocks cities and their soulmates by the player's level, and friends by the intimacy with a city's soulmate.
 * Notifies the client.
 */
function unlockFriends(player: Player): void {
  const { friends, soulmates } = memory(player);
  const open = openCities(player);
  const news = open.filter(({ soulMateRefId }) => !(soulMateRefId in soulmates));
  // Has to come before the search for strangers, which reads the intimacy of each open city's
  // soulmate. A person who requires 0 intimacy thus becomes a friend in the same call that opens
  // the city.
  for (const { soulMateRefId } of news) {
    soulmates[soulMateRefId] = 0;
    player.tell(CmdCode.SoulmateUnlockBc, { soulmate: soulmateVO(player, soulMateRefId) });
  }
  if (news.length > 0) player.tell(CmdCode.GlobalTalentCityUnlockBc, { cities: news.map(({ refId }) => ({ refId })) });
  // People of open cities whose required intimacy is reached and who aren't friends yet. Leaving
  // out existing friends makes repeated calls harmless to their progress.
  const strangers = people.filter(({ talentRefId, cityRefId, soulMateIntimacy }) => {
    const city = open.find(({ refId }) => refId === cityRefId);
    return (
      city && soulmates[city.soulMateRefId]! >= soulMateIntimacy && !friends.some((one) => one.refId === talentRefId)
    );
  });
  if (strangers.length === 0) return;
  const met = strangers.map(({ talentRefId: refId }): Friend => {
    const friend = { refId, intimacy: 0, left: 0, bought: 0, focus: false, taken: [] };
    // The daily limit depends on the friend's level, so the record must exist before `left` can be
    // filled in.
    return Object.assign(friend, { left: dailyGiftLimit(friend) });
  });
  friends.push(...met);
  player.tell(CmdCode.GlobalTalentUnlockBc, { talents: met.map(friendVO) });
}

/**
 * Can be called at any time: unlocking is checked on each call, but the gift counts are renewed
 * only when the day has changed. While the feature is closed nothing happens, and `day` stays as
 * it was.
 */
function refresh(player: Player): void {
  if (!isFeatureOpen(player, eOpenRefId.globalTalent)) return;
  const own = memory(player);
  unlockFriends(player);
  const day = player.world.clock.dayOf();
  if (own.day === day) return;
  own.day = day;
  // The counts are set anew and not added to, so unused gifts, including paid ones, don't carry
  // over to the next day.
  for (const friend of own.friends) Object.assign(friend, { left: dailyGiftLimit(friend), bought: 0 });
}

/**
 * Refreshes first, so that a friend unlocked just now is found and the counts belong to today.
 * Returns the stored object itself; callers change it to update the player's state.
 */
function friendOf(player: Player, id: number): Friend {
  refresh(player);
  const friend = memory(player).friends.find(({ refId }) => refId === id);
  if (!friend) throw new Refusal('还没有结识这位名士');
  return friend;
}

/**
 * Gives one gift and raises the intimacy with both the friend and the city's soulmate. Doesn't
 * check `left`, so callers must make sure it is above 0. Friends unlocked by the higher intimacy
 * are added later, by `unlockFriends` in the request handler.
 */
function give(player: Player, friend: Friend): void {
  deduct(player, [{ id: POSTCARD, count: 1 }]);
  const nearer = INTIMACY_PER_GIFT * (isFeatureOpen(player, eOpenRefId.GlobalTalentDouble) ? 2 : 1);
  // Must be read before the intimacy changes, because the level is calculated from it.
  const before = levelOf(friend);
  friend.left--;
  friend.intimacy += nearer;
  const { soulMateRefId } = cities.get(people.get(friend.refId)!.cityRefId)!;
  const { soulmates } = memory(player);
  soulmates[soulMateRefId] = (soulmates[soulMateRefId] ?? 0) + nearer;
  player.tell(CmdCode.SoulmateIntimacyInfoBc, soulmateVO(player, soulMateRefId));
  recordAction(player, 'cityGift', 1, friend.refId);
  recordAction(player, 'soulmateNearer', nearer, soulMateRefId);
  if (levelOf(friend) > before) recordAction(player, 'cityFriendLevel', levelOf(friend) - before, friend.refId);
}

/** Gives one gift to a friend. For id 0, gives as many gifts as possible to all followed friends. */
function sendGifts(player: Player, id: number): readonly Friend[] {
  if (id) {
    const friend = friendOf(player, id);
    if (friend.left <= 0) throw new Refusal('今天的礼已经送完了');
    give(player, friend);
    return [friend];
  }
  requireFeatureOpen(player, eOpenRefId.GlobalTalentAuto);
  refresh(player);
  const thanked = memory(player).friends.filter((friend) => {
    if (!friend.focus) return false;
    const before = friend.left;
    // Friends are served in the order they were met, each until its count or the postcards run
    // out. With 4 postcards and two followed friends who accept 3 gifts each, the first gets 3 and
    // the second 1.
    while (friend.left > 0 && ownedCount(player, POSTCARD) > 0) give(player, friend);
    // Followed friends who got nothing are left out of the answer.
    return friend.left < before;
  });
  if (thanked.length === 0) throw new Refusal('没有可以送出的礼');
  return thanked;
}

export const requestHandlers: Handlers = {
  [CmdCode.SoulmateList]: (player) => ({
    soulmates: Object.keys(memory(player).soulmates).map((id) => soulmateVO(player, Number(id))),
    favoriteRefId: memory(player).favorite,
  }),
  [CmdCode.SoulmateChooseFavorite]: (player, { soulmateRefId }) => {
    const own = memory(player);
    if (!(soulmateRefId in own.soulmates)) throw new Refusal('还没有结识这位知己');
    own.favorite = soulmateRefId;
    return { soulmateRefId };
  },
  [CmdCode.GlobalTalentCityList]: (player) => {
    refresh(player);
    return {
      cities: openCities(player)
        .filter(({ soulMateRefId }) => soulMateRefId in memory(player).soulmates)
        .map(({ refId }) => ({ refId })),
    };
  },
  [CmdCode.GlobalTalentList]: (player) => {
    refresh(player);
    return { talents: memory(player).friends.map(friendVO) };
  },
  [CmdCode.GlobalTalentGift]: (player, { refId }) => {
    const cards = ownedCount(player, POSTCARD);
    const given = sendGifts(player, refId);
    // `sendGifts` returns friends and not a number of gifts, so the postcards spent tell how many
    // there were. 6 gifts earn 6 × 3 = 18 reward items.
    const gifts = cards - ownedCount(player, POSTCARD);
    unlockFriends(player);
    const reward = grant(player, [{ ...GIFT_REWARD, count: GIFT_REWARD.count * gifts }]);
    return { talents: given.map(friendVO), refId: given.map((friend) => friend.refId), reward };
  },
  [CmdCode.GlobalTalentFocus]: (player, { refId, focus }) => {
    friendOf(player, refId).focus = focus;
    return { refId, focus };
  },
  [CmdCode.GlobalTalentBuyGiftStrength]: (player, { refId, count }) => {
    const friend = friendOf(player, refId);
    const most = vipLevels.get(player.record.vipLevel)?.globalTalentBuyLimit ?? 0;
    // The negated comparison also refuses a missing count or NaN, which `count < 1` would let
    // through.
    if (!(count >= 1) || friend.bought + count > most) throw new Refusal('今天不能再添了');
    // With 1 gift bought and 2 more requested, these are the rows at index 1 and 2. Past the end
    // of the table the last price repeats. Has to be worked out before `bought` grows.
    const cost = Array.from({ length: count }, (_, i) => prices[friend.bought + i] ?? prices.at(-1)!);
    deduct(
      player,
      cost.flatMap((row) => resolveGoods(row.cost)),
    );
    friend.bought += count;
    friend.left += count;
    recordAction(player, 'cityGiftsBought', count, refId);
    return { refId, giftVO: friendVO(friend).giftVO };
  },
  [CmdCode.GlobalTalentLevelReward]: (player, { refId, level }) => {
    const friend = friendOf(player, refId);
    // Refuses levels below the first box, levels not reached yet and boxes already claimed.
    if (!(level >= FIRST_BOX_LEVEL) || level > levelOf(friend) || friend.taken.includes(level)) {
      throw new Refusal('没有可以领取的奖励');
    }
    friend.taken.push(level);
    return { reward: grant(player, resolveGoods(levels.get(level, refId)!.levelReward)) };
  },
};

export function start(world: World): void {
  world.events.on('entered', refresh);
  world.events.on('gained', (player, id) => {
    // Wait for the player's new level: another listener of this event calculates the level from the renown.
    if (id === RENOWN) setImmediate(() => refresh(player));
  });
  // Renews the gifts of players who are online when the day changes. The others catch up when they
  // enter.
  world.clock.each('day', () => {
    for (const player of world.online()) refresh(player);
  });
}
