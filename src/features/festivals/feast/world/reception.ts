/*
 * Answers requests about the shared feast: searches for guests, choices at the door, donated
 * dishes, shop purchases, and rankings with their rewards. A player's own progress is in
 * `run.own`, while the feast itself is in the area state that `feastStateOf` returns. Donations
 * and shop purchases pass through `contributeToFeast`, which credits the rankings as well as the
 * feast; the bots' dishes at the end use `addFeastScore` and leave the rankings alone. The stored
 * number of searches is out of date until `restoreSearches` runs, so the handlers that show or
 * change it call that function first.
 */
import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { HOUR, MINUTE } from '#world/Clock';
import { type Handlers, Refusal } from '#world/handlers';
import { draw } from '#world/kit/chance';
import { countList } from '#world/kit/counts';
import { deduct, grant, resolveGoods } from '#world/kit/goods';
import { defineBotHabit } from '#world/kit/habits';
import { requirePlayer } from '#world/kit/people';
import { refill } from '#world/kit/refill';
import { serversInArea } from '#world/servers';
import { CHOICE, HELP, NEGOTIATION, nthPriceRow } from '../FeastRules';
import { receptionEventRef, receptionItemRef, receptionSearchCountRef } from '../tables';
import {
  addFeastScore,
  contributeToFeast,
  type FeastRun,
  feastConfigOf,
  feastPackScore,
  feastStateOf,
  reception,
} from './receptionKit';
import { createNegotiation, dailyAidOf, serializeNegotiation } from './receptionTalks';

/** Restores the player's searches for guests over time. `searchRecTime`: start of the current wait; 0 if full. */
function restoreSearches(run: FeastRun) {
  const { searchCountMax, searchCD } = feastConfigOf(run);
  const { own, player } = run;
  // Players begin the feast with the maximum number of searches.
  if (own.search.since === 0) own.search = { count: searchCountMax, since: player.world.clock.now() };
  // `next` is split off so that it isn't stored with the count and the start of the wait. It only
  // decides whether the client gets a wait time or 0.
  const { next, ...search } = refill(searchCountMax, searchCD * MINUTE)(own.search, player.world.clock.now());
  own.search = search;
  return { searchCount: search.count, searchRecTime: next ? search.since : 0 };
}

const currentEvent = ({ own, rows }: FeastRun) => rows(receptionEventRef).find(({ refId }) => refId === own.event);

/**
 * Creates the response with a ranking of players or guilds. Sets two name fields, because the client reads `playerName`
 * for players and `guildName` for guilds.
 */
const createRankResponse = (board: FeastRun['ranking']) => {
  const { myRank, myScore: score } = board.own();
  // The rank is the position in the list, so it depends on the order in which `list()` returns the
  // entries. Equal scores still get different ranks.
  const rankInfos = board.list().map(({ playerName = '', playerScore, serverId }, i) => ({
    rank: i + 1,
    score: playerScore,
    serverId,
    playerName,
    guildName: playerName,
  }));
  // A player who isn't ranked gets -1 instead of 0 or an empty value.
  return { rank: myRank || -1, score, reward: board.isPaid, rankInfos };
};

export const requestHandlers: Handlers = {
  [CmdCode.ReceptionInfo]: reception.always((player, _, run) => {
    // Even this request for information writes state, because `restoreSearches` stores the
    // restored searches. The two shops split one table by reset type, so their purchase counts can
    // be merged into one list by id.
    const { activityId, daily, feastGoals, own, packs, talkGoals } = run;
    const { feasts, logs, process } = feastStateOf(run);
    const { bought: AidBuyCount, left: AidCount } = dailyAidOf(run);
    return {
      activityId,
      ...restoreSearches(run),
      searchBuyCount: own.searchesBought,
      eventRefId: own.event,
      feastCount: feasts,
      feastProcess: process,
      logs,
      strengthCount: own.strengths,
      AidCount,
      AidBuyCount,
      negotiaveCountRewards: talkGoals.taken,
      totalNegotiaveCount: talkGoals.count,
      feastCountRewards: feastGoals.taken,
      shopInfos: countList({ ...daily.bought, ...packs.bought }, 'count'),
      serverIds: serversInArea(player.record.serverId),
    };
  }),

  // Searches for guests, and answers to the guest at the door

  [CmdCode.ReceptionEventSearch]: reception.play((player, { activityId }, run) => {
    const { own } = run;
    // An event id other than 0 means that a guest is waiting. `ReceptionEventChoose` sets it back
    // to 0 and so makes the next search possible.
    if (own.event) throw new Refusal('门口还有客人等着呢');
    const { searchCount } = restoreSearches(run);
    if (searchCount < 1) throw new Refusal('先歇一歇，过会儿再去迎客');
    // Only the count changes. The start of the wait stays, so a search doesn't throw away the time
    // already waited for the next one.
    own.search = { ...own.search, count: searchCount - 1 };
    const [event] = draw(run.rows(receptionEventRef), 1);
    const isTalk = event!.type === NEGOTIATION;
    // Negotiations have a list of their own, so a difficult guest doesn't stay at the door and block the next search.
    if (!isTalk) own.event = event!.refId;
    // `restoreSearches` runs again in the response below, so that the client gets the count and
    // the wait time as they are after this search was used up.
    const negotiave = isTalk ? serializeNegotiation(player, createNegotiation(run, event!.refId)) : undefined;
    return { activityId, eventRefId: event!.refId, ...restoreSearches(run), negotiave };
  }),
  [CmdCode.ReceptionEventChoose]: reception.play((player, { cancel, choose }, run) => {
    const event = currentEvent(run);
    if (!event) throw new Refusal('客人已经走了');
    // A truthy `choose` selects option A, anything else option B. Each pair holds the cost first
    // and then the reward.
    const ways = { [CHOICE]: choose ? [event.costA, event.rewardA] : [event.costB, event.rewardB] };
    // Helping a guest has a single option: `costA` pays for `accReward`. Types other than `HELP`
    // are treated as a choice. Negotiations don't get here, because the search doesn't store them
    // as the current event.
    const [cost = '', reward = ''] = event.type === HELP ? [event.costA, event.accReward] : ways[CHOICE];
    // Payment comes before the guest is cleared: if `deduct` throws, the guest is still at the
    // door and the player can choose again. Cancelling sends the guest away without cost or
    // reward.
    if (!cancel) deduct(player, resolveGoods(cost));
    run.own.event = 0;
    return { rewards: cancel ? [] : grant(player, resolveGoods(reward)) };
  }),
  [CmdCode.ReceptionBuySearchCount]: reception.play((player, { activityId }, run) => {
    const { own, rows } = run;
    const { searchCount } = restoreSearches(run);
    // The price depends on the number of earlier purchases: after 2 purchases, this one uses the
    // third price.
    const row = nthPriceRow(rows(receptionSearchCountRef), own.searchesBought + 1)!;
    deduct(player, resolveGoods(row.cost));
    own.searchesBought++;
    // Adds to the count that `restoreSearches` has just brought up to date, and keeps the start of
    // the current wait.
    own.search = { ...own.search, count: searchCount + row.search };
    return { activityId, ...restoreSearches(run), searchBuyCount: own.searchesBought };
  }),

  // Donated dishes, completed feasts and the shop

  [CmdCode.ReceptionFeastDonate]: reception.play((player, { count, itemRefId }, run) => {
    const dish = run.rows(receptionItemRef).find((row) => row.itemRefId === itemRefId);
    // The negated comparison also refuses a missing or `NaN` count, which `count < 1` would let
    // through.
    if (!dish || !(count >= 1)) throw new Refusal('这道菜上不了宴席');
    deduct(player, [{ id: itemRefId, count }]);
    // Three dishes with a `feastScore` of 5 give 15 points to the feast and to both rankings.
    const score = dish.feastScore * count;
    contributeToFeast(run, score, { playerName: player.record.nickname, count, itemRefId, score });
    return { itemRefId, score };
  }),
  [CmdCode.ReceptionFeastCountReward]: reception.always((_, { refId }, { feastGoals }) => ({
    refId,
    rewards: feastGoals.claim(refId),
  })),
  [CmdCode.ReceptionShopBuy]: reception.play((_, { count, refId }, run) => {
    // An id that isn't in the daily shop is handed to the other shop, which then has to deal with
    // unknown ids.
    const shop = run.daily.rows.some((row) => row.refId === refId) ? run.daily : run.packs;
    // The purchase comes first, so a purchase that throws adds no score to the feast.
    const rewards = shop.buy(refId, count);
    contributeToFeast(run, feastPackScore(run, refId) * count);
    return { refId, count: shop.countOf(refId), rewards };
  }),

  // Rankings of players and guilds, and their rewards

  [CmdCode.ReceptionFeastRank]: reception.always((_, __, run) => createRankResponse(run.ranking)),
  [CmdCode.ReceptionFeastGuildRank]: reception.always((_, __, run) => createRankResponse(run.guilds)),
  [CmdCode.ReceptionFeastGuildPersonRank]: reception.always((player, __, run) => ({
    rankInfos: run.guilds.members.map(({ id, score }, i) => {
      // Names and servers are read from the players' records at each request; the ranking supplies
      // just ids and scores.
      const { nickname: playerName, serverId } = requirePlayer(player.world, id).record;
      return { rank: i + 1, score, serverId, playerName };
    }),
  })),
  [CmdCode.ReceptionRankReward]: reception.award((_, __, run) => ({ rewards: run.ranking.claim() })),
  [CmdCode.ReceptionGuildRankReward]: reception.award((_, __, run) => ({ rewards: run.guilds.claim() })),
};

/** Each bot donates a dish twice a day. Together they complete about one feast a day. */
defineBotHabit('receptionDish', 12 * HOUR, ({ record }, [player], random) => {
  // Uses the run of the first player in the list to reach the design tables and the shared feast.
  // Without players, or without a feast in progress, the bot does nothing.
  const [run] = player ? reception.runs(player) : [];
  if (!run?.isOngoing) return;
  const dishes = run.rows(receptionItemRef);
  const { feastScore, itemRefId } = pickRandom(dishes, random)!;
  // The run belongs to a player, not to the bot. `contributeToFeast` would credit that player's
  // rankings with the bot's dish, so the score goes to the common feast only.
  addFeastScore(run, feastScore, { playerName: record.nickname, count: 1, itemRefId, score: feastScore });
});
