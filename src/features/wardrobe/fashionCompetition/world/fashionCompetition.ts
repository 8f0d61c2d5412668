/*
 * Runs the weekly fashion competition in the game world: it takes in outfits, scores them against
 * the week's theme, counts likes and mails rewards by rank. Code that needs the entries gets them
 * from `currentCompetition`, which closes the last round when the week has changed and adds the
 * bots that are due. Entries and past rankings are server state, while the like counters belong to
 * the single player. `scoreOf` reads the entries without that step, so code that wants this week's
 * score must call `currentCompetition` first.
 */
import { findRankBand } from '#features/contests/rankContest/ContestRules';
import { vipLevelRef } from '#features/payments/vip/tables';
import { sendMail } from '#features/people/email/world/email';
import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdFashionCompetitionCountInfo, type CmdRankDataInfo, CmdRankType } from '#protocol/net';
import { DAY, FIRST_MONDAY, HOUR } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { clothingRows, outfitOf } from '#world/kit/clothes';
import { definePlayerState, defineServerState } from '#world/kit/defineState';
import { areFriends, friendsOf } from '#world/kit/friends';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { requireOwnedOutfit } from '#world/kit/judge';
import { botsOf, playersOnServer, publicProfile, representativeBots, requirePlayer } from '#world/kit/people';
import { computeRanking, createRankingBoard, rankingBoards } from '#world/kit/ranks';
import { pausedActions, recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { entryBaseScore, LIKE_POINTS, likesStartTime } from '../CompetitionRules';
import { fashionCompetitionRef, fashionCompetitionRewardRef, fashionCompetitionRoundRef } from '../tables';

/**
 * Item that a like from a drawn pair costs. A like for a friend deducts nothing and is limited in
 * number instead.
 */
const LIKE = 100072;
/** Request type of a like for one of two anonymous players. Same value as `LikeType.pair` in the client. */
const PAIR_LIKE = 1;
/** Number of past rounds whose rankings are kept. */
const MAX_PAST_ROUNDS = 2;

const [rules] = loadRows(fashionCompetitionRef);
const themes = loadRows(fashionCompetitionRoundRef);
const rewards = loadRows(fashionCompetitionRewardRef);
const vipLevels = loadRows(vipLevelRef);

interface Entry {
  readonly clothes: readonly number[];
  /** Score of the outfit, without likes. */
  readonly value: number;
  likes: number;
}

/**
 * A place in a closed round. Score and clothes are stored here because the entries they come from
 * are dropped when the new week starts.
 */
interface Result {
  readonly id: number;
  readonly score: number;
  readonly clothes: readonly number[];
}

interface Competition {
  week: number;
  entries: Record<number, Entry>;
  /** Rankings of past rounds, latest first. */
  past: { readonly week: number; readonly places: readonly Result[] }[];
}

const competitions = defineServerState<Competition>('fashionCompetition', () => ({ week: 0, entries: {}, past: [] }));

const likeStateOf = definePlayerState('fashionLikes', () => ({
  day: 0,
  /** Ids of the players whose outfits the player liked today. `friends` is the number of free likes for friends. */
  liked: [] as number[],
  friends: 0,
  /** Number of given likes that count towards the next reward. */
  given: 0,
  pair: [] as number[],
}));
/**
 * Only `liked` and `friends` are given values to start the day with. `given` and `pair` are left
 * out, so progress towards the reward carries over midnight.
 */
const likesOf = (player: Player) => resetDaily(likeStateOf(player), player.world, { liked: [], friends: 0 });

/** Returns the number of the round that takes place in `week`. After the last round, the numbers start again at 1. */
const roundOf = ({ clock, store }: World, week: number): number =>
  ((week - clock.weekOf(store.data.openTime)) % themes.length) + 1;
/**
 * The round number serves as a row id, so the table needs the ids 1 to `themes.length` without
 * gaps. With 10 rows, the opening week gives 1, the tenth week 10 and the eleventh 1 again.
 */
const themeOf = (world: World) => themes.get(roundOf(world, world.clock.weekOf()))!;
const mondayOf = ({ clock }: World): number => clock.startOf(clock.weekOf() * 7 + FIRST_MONDAY / DAY);

const canLike = (world: World): boolean =>
  likesStartTime(rules!, mondayOf(world), world.clock.startOf(world.clock.dayOf(world.store.data.openTime))) <=
  world.clock.now();
pausedActions.set('fashionLike', ({ world }) => !canLike(world));

/** Time at which a bot enters the competition: on Monday, at an hour that depends on the bot's id. */
const botEntryTime = ({ id, world }: Player): number => mondayOf(world) + ((id * 37) % 22) * HOUR;

/**
 * Reads the state directly. Calling `currentCompetition` here would recurse without end, because
 * `closeRound` ranks by this score while `week` still holds the old number. An outfit worth 80
 * with 3 likes scores 80 + 3 * `LIKE_POINTS`.
 */
const scoreOf = (player: Player): number => {
  const entry = competitions(player).entries[player.id];
  return entry ? entry.value + LIKE_POINTS * entry.likes : 0;
};

/**
 * Enters an outfit in the competition. If the player already has an entry, replaces the clothes and keeps the likes.
 */
function submitEntry(player: Player, { entries }: Competition, clothes: readonly number[]): void {
  const outfit = clothes.flatMap((piece) => clothingRows.get(piece) ?? []);
  const value = entryBaseScore(outfit, themeOf(player.world).recommend);
  entries[player.id] = { clothes: [...clothes], value, likes: entries[player.id]?.likes ?? 0 };
}

/**
 * Returns the competition of the current week, with all bots that have entered by now. The first call in a week closes
 * the last round and mails its rewards.
 */
function currentCompetition(player: Player): Competition {
  const { clock } = player.world;
  const own = competitions(player);
  const week = clock.weekOf();
  if (own.week !== week) {
    // Must come before the assignment: the ranking is made from the old entries, which the next
    // line throws away. `past` isn't assigned there, so what `closeRound` stores in it stays. Week
    // 0 means that there was no round yet.
    if (own.week > 0) closeRound(player, own);
    Object.assign(own, { week, entries: {} });
  }
  // Bots are added when someone asks, once their hour has come. For id 5, 185 % 22 = 9, so that
  // bot enters nine hours into Monday. The check for an existing entry keeps the outfit it first
  // came with.
  for (const neighbour of botsOf(player))
    if (!own.entries[neighbour.id] && botEntryTime(neighbour) <= clock.now())
      submitEntry(neighbour, own, outfitOf(neighbour));
  return own;
}

function closeRound(player: Player, own: Competition): void {
  const places = computeRanking(player, scoreOf).map(
    ({ id, score }): Result => ({ id, score, clothes: own.entries[id]!.clothes }),
  );
  own.past = [{ week: own.week, places }, ...own.past].slice(0, MAX_PAST_ROUNDS);
  for (const [index, { id, score }] of places.entries()) {
    const entrant = player.world.players.get(id);
    // Whoever is skipped here still holds a place in the ranking, so the places of the others
    // don't move up.
    if (!entrant || entrant.isNeighbour) continue;
    // The index starts at 0 but places count from 1. A place that no band covers gets the reward
    // of the last row.
    const band = findRankBand(rewards, index + 1) ?? rewards.at(-1)!;
    const text = `上周的时尚大赛，你的搭配得了 ${score} 点人气，名列第 ${index + 1}。奖励请收好，新一期已经开始报名了。`;
    sendMail(entrant, 1, '时尚大赛名次奖励', text, band.reward);
  }
}

const rankingRow = (player: Player, score: number, clothes: readonly number[]): MessageBody<CmdRankDataInfo> => {
  const card = publicProfile(player);
  return { ...card, playerName: card.nickname, playerScore: score, look: { clothingRefId: [...clothes] } };
};

const board = createRankingBoard(scoreOf, rewards);
rankingBoards.set(CmdRankType.fashionCompetition, {
  ...board,
  // Brings the competition up to date before the board is listed, so that the scores and the
  // clothes added to the rows come from the same week.
  list(player) {
    const { entries } = currentCompetition(player);
    return board.list(player).map((row) => ({ ...row, look: { clothingRefId: [...entries[row.playerId!]!.clothes] } }));
  },
});

/** Entries of the player and of all friends, best first. */
function friendsRanking(player: Player): MessageBody<CmdRankDataInfo>[] {
  const { entries } = currentCompetition(player);
  return [player, ...friendsOf(player)]
    .filter(({ id }) => entries[id])
    .sort((a, b) => scoreOf(b) - scoreOf(a))
    .map((friend) => rankingRow(friend, scoreOf(friend), entries[friend.id]!.clothes));
}

function pastRanking(player: Player, round: number): MessageBody<CmdRankDataInfo>[] {
  const { world } = player;
  // A round that is no longer kept gives an empty ranking. The scores come from the stored places,
  // as `scoreOf` knows just the running round.
  const { places = [] } = currentCompetition(player).past.find(({ week }) => roundOf(world, week) === round) ?? {};
  return places.map(({ id, score, clothes }) => rankingRow(requirePlayer(world, id), score, clothes));
}

function countsOf(player: Player): MessageBody<CmdFashionCompetitionCountInfo> {
  const { given, friends } = likesOf(player);
  // The ordinary limit is filled first and the rest is reported as VIP likes: with a limit of 5, 7
  // likes become 5 and 2.
  const friendLikeCount = Math.min(friends, rules!.friendLikeLimit);
  return { totalLikeCount: given, friendLikeCount, friendVipLikeCount: friends - friendLikeCount };
}

const maxFriendLikes = ({ record }: Player): number =>
  rules!.friendLikeLimit + (vipLevels.get(record.vipLevel)?.fashionCompetitionLikeLimit ?? 0);

/**
 * Picks two random entries of other players, of which the player can like one. Returns an empty list if there are fewer
 * than two.
 */
function drawPair(player: Player): readonly (readonly number[])[] {
  const { entries } = currentCompetition(player);
  const others = Object.keys(entries).map((id) => ({ id: Number(id) }));
  const pair = draw(others, 2, { without: (one, drawn) => one.id === player.id || drawn.includes(one) });
  // Remembered because the like that follows names an index, not a player. A new draw replaces the
  // pair before it.
  likesOf(player).pair = pair.length < 2 ? [] : pair.map(({ id }) => id);
  return likesOf(player).pair.map((id) => entries[id]!.clothes);
}

function like(player: Player, entries: Competition['entries'], target: number): void {
  const own = likesOf(player);
  // The entry has to exist, so both callers check that before they come here.
  entries[target]!.likes++;
  own.given++;
  own.liked.push(target);
  recordAction(player, 'fashionLike');
}

function likeFromPair(player: Player, index: number) {
  const { entries } = currentCompetition(player);
  const own = likesOf(player);
  const { pair } = own;
  const target = pair[index];
  // Refuse the like if the two entries are from last week: they no longer exist.
  if (!target || !pair.every((id) => entries[id])) throw new Refusal('这一对已经退场了');
  deduct(player, [{ id: LIKE, count: 1 }]);
  // Uses the pair up, so one draw allows one like at most. The local `pair` still holds the ids
  // for the answer.
  own.pair = [];
  like(player, entries, target);
  const [player1, player2] = pair.map((id) => {
    const owner = requirePlayer(player.world, id);
    return { playerId: id, playerName: owner.record.nickname, score: scoreOf(owner) };
  });
  return { targetId: target, player1, player2 };
}

function likeFriend(player: Player, target: number) {
  const { entries } = currentCompetition(player);
  const own = likesOf(player);
  const friend = requirePlayer(player.world, target);
  if (!areFriends(player, friend)) throw new Refusal('你们已经不是好友了');
  if (!entries[target]) throw new Refusal('她没有参加这一期');
  // Likes from a pair are in `liked` too, so a friend who was liked that way can't be liked here
  // on the same day.
  if (own.liked.includes(target)) throw new Refusal('今天已经给她点过赞了');
  if (own.friends >= maxFriendLikes(player)) throw new Refusal('今天给好友的赞送完了');
  own.friends++;
  like(player, entries, target);
  friend.tell(CmdCode.FashionCompetitionFriendLikeBc, {});
  return { targetId: target };
}

/**
 * The clothes must be read before the score: that call moves the competition to the current week,
 * and `scoreOf` then finds the new entries.
 */
const entryInfo = (player: Player) => ({
  clothingRefId: [...(currentCompetition(player).entries[player.id]?.clothes ?? [])],
  score: scoreOf(player),
});

export const requestHandlers: Handlers = {
  [CmdCode.FashionCompetitionInfo]: (player) => ({
    round: themeOf(player.world).round,
    baseInfo: entryInfo(player),
    countInfo: countsOf(player),
    dailyLikePlayers: likesOf(player).liked,
  }),
  [CmdCode.FashionCompetitionDress]: (player, { clothingRefId }) => {
    requireFeatureOpen(player, eOpenRefId.FashionCompetition);
    requireOwnedOutfit(player, clothingRefId);
    submitEntry(player, currentCompetition(player), clothingRefId);
    recordAction(player, 'contest');
    recordAction(player, 'fashionEntry');
    return { baseInfo: entryInfo(player) };
  },
  [CmdCode.FashionCompetitionQuery]: (player) => {
    const [first = [], second = []] = drawPair(player);
    return { clothingRefId1: [...first], clothingRefId2: [...second] };
  },
  [CmdCode.FashionCompetitionLike]: (player, { type, targetId, targetIndex }) => {
    requireFeatureOpen(player, eOpenRefId.FashionCompetition);
    if (!canLike(player.world)) throw new Refusal('点赞还没有开始');
    // A pair needs `targetIndex` and a friend `targetId`. Every type other than `PAIR_LIKE` is
    // taken as a like for a friend.
    const liked = type === PAIR_LIKE ? likeFromPair(player, targetIndex) : likeFriend(player, targetId);
    return { type, ...liked, countInfo: countsOf(player) };
  },
  [CmdCode.FashionCompetitionLikeReward]: (player) => {
    const own = likesOf(player);
    if (own.given < rules!.likeRewardCount) throw new Refusal('送出的赞还不够');
    // Subtracts instead of clearing, so surplus likes count on: with 10 needed, 23 given leaves
    // 13, enough for another reward.
    own.given -= rules!.likeRewardCount;
    return { totalLikeCount: own.given, reward: grant(player, resolveGoods(rules!.likeReward)) };
  },
  [CmdCode.FashionCompetitionRankQuery]: (player, { round }) => ({ rank: pastRanking(player, round) }),
  [CmdCode.FashionCompetitionFriendRank]: (player) => ({ rank: friendsRanking(player) }),
};

/** Every three hours, each bot likes a random entry. Better outfits are chosen more often. */
defineBotHabit('fashionVote', 3 * HOUR, (neighbour, _, random) => {
  if (!canLike(neighbour.world)) return;
  const { entries } = currentCompetition(neighbour);
  const others = Object.entries(entries).filter(([id]) => Number(id) !== neighbour.id);
  // The weight is the value without likes, so a lead in likes doesn't attract more votes from
  // bots.
  const [liked] = draw(
    others.map(([, entry]) => ({ entry, weight: entry.value })),
    1,
    { random },
  );
  if (liked) liked.entry.likes++;
});

/**
 * Moves servers that have players on to the new week even if nobody sends a request, so the reward
 * mails don't have to wait for one. Later calls in the same week find `week` up to date and close
 * nothing.
 */
export function start(world: World): void {
  world.clock.each('week', () => {
    for (const elder of representativeBots(world)) if (playersOnServer(elder).length > 0) currentCompetition(elder);
  });
}
