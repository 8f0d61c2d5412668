/*
 * Defines the two contests as activities assembled from shared parts (ranking, stages and gift
 * packs), then answers the client's requests from the state of the current run. Rewards and gifts
 * come from tables, filtered by the group that the active config names. Player contests also keep
 * a separate payment state for the server reward, while guild contests have a second reward table
 * for members. The handlers hold no state of their own: they read the run they are given, and
 * claims and purchases go through its parts.
 */
import {
  filterByGroup,
  findActiveContestConfig,
  joinTitleAndReward,
} from '#features/contests/rankContest/ContestRules';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdEnumActivityType, CmdPayType, type CmdRankDataInfo } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity, type RoundOf } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { packs } from '#world/kit/activity/packs';
import { ranking } from '#world/kit/activity/ranking';
import { serverPrize } from '#world/kit/activity/serverPrize';
import { stages } from '#world/kit/activity/stages';
import { outfitOf } from '#world/kit/clothes';
import { countList } from '#world/kit/counts';
import { requirePlayer } from '#world/kit/people';
import { rankingVO } from '#world/kit/ranks';
import type { Player } from '#world/Player';
import { serversInArea } from '#world/servers';
import { firstConfig } from '../KfContestRules';
import {
  kfGuildRankActivityConfigRef,
  kfGuildRankActivityGiftRef,
  kfGuildRankActivityMemberRewardRef,
  kfGuildRankActivityRewardRef,
  kfRankActivityConfigRef,
  kfRankActivityGiftRef,
  kfRankActivityRewardRef,
  kfRankActivityServerRewardRef,
} from '../tables';

// Server side of the cross-server contests between players (`playerContests`) and between guilds (`guildContests`).

type GiftTable = typeof kfRankActivityGiftRef | typeof kfGuildRankActivityGiftRef;
type ConfigTable = typeof kfRankActivityConfigRef | typeof kfGuildRankActivityConfigRef;

/**
 * Builds the gift part for either contest from its own pair of tables. The active config's
 * `giftGroup` selects the gifts on sale.
 */
const giftsIn = (gifts: GiftTable, configs: ConfigTable) =>
  packs({
    // Gifts with a `buyLimit` of 0 are dropped, so they can't be bought here even though the shop
    // view lists them as not for sale. For the others, the limit becomes `most`.
    rows: (rows) =>
      filterByGroup(rows(gifts), findActiveContestConfig(rows(configs))?.giftGroup)
        .filter(({ buyLimit }) => buyLimit > 0)
        .map((row) => ({ ...row, most: row.buyLimit })),
    payType: CmdPayType.kfRankActivityType,
    // Both contests announce a paid gift with this same message, so `activityId` is what tells
    // them apart.
    tell: (player, { activityId, refId: giftId, reward }) =>
      player.tell(CmdCode.KfRankActivityGiftChargeBc, { activityId, giftId, reward }),
  });

/** Cross-server contests between players. A second ranking compares the players' servers. */
export const playerContests = activity(CmdEnumActivityType.kfRankActivity, {
  ranking: ranking({
    across: true,
    hasTips: true,
    // The title and the items are joined into one reward text, so a claim covers both.
    bands: (rows) =>
      filterByGroup(
        rows(kfRankActivityRewardRef),
        findActiveContestConfig(rows(kfRankActivityConfigRef))?.rewardGroup,
      ).map(({ rank, designation, reward }) => ({ rank, reward: joinTitleAndReward(designation, reward) })),
  }),
  stages,
  gifts: giftsIn(kfRankActivityGiftRef, kfRankActivityConfigRef),
  // Kept apart from the ranking's own `isPaid`, because the rank reward and the server reward are
  // claimed separately.
  server: () => ({ isPaid: false }),
});
type PeopleRun = RoundOf<typeof playerContests>;

/**
 * The reward for the rank of the player's server. It uses the config's `serverRewardGroup`, not
 * the `rewardGroup` of the players' ranks.
 */
const prize = serverPrize<PeopleRun>(({ rows }) =>
  filterByGroup(
    rows(kfRankActivityServerRewardRef),
    findActiveContestConfig(rows(kfRankActivityConfigRef))?.serverRewardGroup,
  ),
);
// Attached afterwards, because the type of `prize` is derived from `playerContests` and so can't
// be part of its definition.
playerContests.owes(prize.owed);

/** Cross-server contests between guilds. Members get rewards of their own for their ranks within the guild. */
export const guildContests = activity(CmdEnumActivityType.kfGuildRankActivity, {
  ranking: ranking({
    across: true,
    hasTips: true,
    // Each band has two rewards: `reward` from the first pair of columns, shown to presidents, and
    // `others` from the second pair, shown to members.
    bands: (rows) =>
      filterByGroup(
        rows(kfGuildRankActivityRewardRef),
        findActiveContestConfig(rows(kfGuildRankActivityConfigRef))?.rewardGroup,
      ).map(({ rank, designation, designation1, reward, reward1 }) => ({
        rank,
        reward: joinTitleAndReward(designation, reward),
        others: joinTitleAndReward(designation1, reward1),
      })),
    // Guild configs name the group of member rewards in `serverRewardGroup`, the same column that
    // player contests use for server rewards.
    members: (rows) =>
      filterByGroup(
        rows(kfGuildRankActivityMemberRewardRef),
        findActiveContestConfig(rows(kfGuildRankActivityConfigRef))?.serverRewardGroup,
      ),
  }),
  stages,
  gifts: giftsIn(kfGuildRankActivityGiftRef, kfGuildRankActivityConfigRef),
});

const configIn = (rows: RowReader) => firstConfig(rows(kfRankActivityConfigRef));

/** Adds an outfit to a ranking row: that of the player or, for a guild, of its president. */
function withOutfit({ world }: Player, row: MessageBody<CmdRankDataInfo>): MessageBody<CmdRankDataInfo> {
  // `presidentId` is tried first, so a guild's row shows its president. Returns a copy and leaves
  // the ranking's row unchanged. The handlers call this for the first row only.
  return { ...row, look: { clothingRefId: [...outfitOf(requirePlayer(world, row.presidentId ?? row.playerId ?? 0))] } };
}

/**
 * Reads both flags at the time of the call, so after a claim it must be called again to report the
 * new state.
 */
const rewardInfo = ({ activityId, ranking: { isMemberPaid, isPaid } }: RoundOf<typeof guildContests>) => ({
  activityId,
  rankReward: isPaid,
  memberRankReward: isMemberPaid,
});

/**
 * Information and lists are answered through `always`, reward claims through `award` and purchases
 * through `play`. A new handler should use the wrapper of its kind.
 */
export const requestHandlers: Handlers = {
  [CmdCode.KfRankActivityInfo]: playerContests.always((player, _, { ranking: board, rows, server }) => {
    // Undefined while the ranking is empty. `top1` is then undefined too, and no outfit is looked
    // up.
    const [top] = board.list();
    const state = { rankReward: board.isPaid, serverRankReward: server.isPaid };
    return { infos: [{ refId: configIn(rows)?.refId, ...state, top1: top && withOutfit(player, top) }] };
  }),
  [CmdCode.KfRankActivityRankList]: playerContests.always((player, { refId }, { activityId, ranking: board, rows }) => {
    const config = configIn(rows);
    // The client asks for rankings by config id. The reply is empty if there is no config or its
    // id isn't among those requested.
    if (!config || !refId.includes(config.refId)) return {};
    const { serverId } = player.record;
    const own = board.own();
    // The client expects -1 for a player without a rank.
    const myRank = { ...own, myRank: own.myRank || -1, serverId };
    const standing = { serverIds: serversInArea(serverId), rankInfos: board.list(), myRank };
    return { rspInfo: [{ refId: config.refId, activityId, rankType: config.type, ...standing }] };
  }),
  [CmdCode.KfRankActivityRankReward]: playerContests.award((_, { serverReward, refId }, run) => ({
    refId,
    reward: serverReward ? prize.claim(run) : run.ranking.claim(),
  })),
  [CmdCode.KfRankActivityGiftList]: playerContests.always((_, { refId }, { gifts }) => ({
    refId,
    gifts: countList(gifts.bought, 'buyCount', 'giftId'),
  })),
  [CmdCode.KfRankActivityGiftBuy]: playerContests.play((_, { giftId, count }, { gifts }) => ({
    giftId,
    reward: gifts.buy(giftId, count),
  })),

  [CmdCode.KfGuildRankActivityInfo]: guildContests.always((_, __, run) => ({ rewardInfo: rewardInfo(run) })),
  [CmdCode.KfGuildRankActivityRankList]: guildContests.always((player, _, { ranking: board }) => ({
    rankInfos: board.list().map((row, index) => (index === 0 ? withOutfit(player, row) : row)),
    serverIds: serversInArea(player.record.serverId),
    myRankInfo: board.own(),
  })),
  [CmdCode.KfGuildRankActivityGuildMemberRank]: guildContests.always(({ world }, _, { ranking: board }) => ({
    rankInfos: rankingVO(world, board.members),
    historyMax: board.best,
    myRankInfo: { myRank: board.memberPlace, myScore: board.score },
  })),
  [CmdCode.KfGuildRankActivityRankReward]: guildContests.award((_, { isSelfGuild }, run) => {
    // Claimed before `rewardInfo` runs, so that the reply contains the updated flags.
    // `isSelfGuild` selects between the guild's reward and the one for the rank within the guild.
    const reward = run.ranking.claim(isSelfGuild);
    return { reward, rewardInfo: rewardInfo(run) };
  }),
  [CmdCode.KfGuildRankActivityGiftList]: guildContests.always((_, __, { activityId, gifts }) => ({
    activityId,
    gifts: countList(gifts.bought, 'buyCount', 'giftId'),
  })),
  [CmdCode.KfGuildRankActivityGiftBuy]: guildContests.play((_, { giftId }, { activityId, gifts }) => {
    // Bought without a count, unlike in player contests. The purchase comes before `countOf`, so
    // the reply's `buyCount` includes it.
    const reward = gifts.buy(giftId);
    return { activityId, reward, gift: { giftId, buyCount: gifts.countOf(giftId) } };
  }),
};
