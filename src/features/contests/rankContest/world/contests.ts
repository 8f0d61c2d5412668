import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, CmdPayType } from '#protocol/net';
import type { Handlers } from '#world/handlers';
import { activity } from '#world/kit/activity/activity';
import type { RowReader } from '#world/kit/activity/files';
import { packs } from '#world/kit/activity/packs';
import { type Ranking, ranking } from '#world/kit/activity/ranking';
import { stages } from '#world/kit/activity/stages';
import { countList } from '#world/kit/counts';
import { guildOf } from '#world/kit/guilds';
import { guildEntryVO, rankingVO } from '#world/kit/ranks';
import { CHALLENGE_RANK_TYPE, type ContestExtra, isGuildContest, joinContestRewards } from '../ContestRules';
import { rankActivityGuildRewardRef, rankActivityRechargeRef, rankActivityRef, rankActivityRewardRef } from '../tables';

const kindOf = (rows: RowReader): number => rows(rankActivityRef).at(-1)?.type ?? 0;

/** Ranking contests within one server. The files in `world/activities` define what each contest compares. */
export const rankContests = activity(CmdEnumActivityType.RankActivity, {
  ranking: ranking({
    hasTips: true,
    type: (rows) => CHALLENGE_RANK_TYPE[kindOf(rows)],
    bands: (rows) => rows(rankActivityRewardRef).map((band) => ({ rank: band.rank, reward: joinContestRewards(band) })),
    members: (rows) => (isGuildContest(kindOf(rows)) ? rows(rankActivityGuildRewardRef) : undefined),
    extra: (own): ContestExtra => ({
      ...claimsOf(own),
      ...(isGuildContest(kindOf(own.round.rows)) ? guildSign(own) : { dyExtInfo: own.best }),
    }),
  }),
  stages,
  gifts: packs({
    rows: (rows) =>
      rows(rankActivityRechargeRef)
        .filter(({ count }) => count > 0)
        .map((row) => ({ ...row, price: row.cost, most: row.count })),
    payType: CmdPayType.DynamicRankActivityType,
    tell: (player, { activityId, refId, count: buyCount, reward }) =>
      player.tell(CmdCode.DynamicRankActivityBuyBc, { activityId, infos: { refId, buyCount }, reward }),
  }),
});

function claimsOf({ isPaid, owedToMember, owedToPlace, round }: Ranking) {
  const isOver = round.endTime <= round.player.world.clock.now();
  return {
    dyAlreadyReceived: isPaid,
    dyCanReceivedReward: isOver && owedToPlace().length > 0,
    dyGuildMemberReward: isOver && owedToMember().length > 0,
  };
}

/** Name, president and badge of the player's guild, taken from the ranking or, if unranked, from the guild. */
function guildSign({ guild: standing, round: { player } }: Ranking): ContestExtra {
  const guild = guildOf(player);
  const sign = standing?.sign ?? (guild && guildEntryVO(player.world, guild));
  if (!sign) return {};
  const { playerName: guildName, presidentName, badgeRefId } = sign;
  return { guildName, presidentName, badgeRefId };
}

export const requestHandlers: Handlers = {
  [CmdCode.DynamicRankActivityBuyInfo]: rankContests.always((_, { activityId }, { gifts }) => ({
    activityId,
    infos: countList(gifts.bought, 'buyCount'),
  })),
  [CmdCode.DynamicRankActivityBuy]: rankContests.play((_, { activityId, refId, buyCount }, { gifts }) => {
    const reward = gifts.buy(refId, buyCount);
    return { activityId, infos: { refId, buyCount: gifts.countOf(refId) }, reward };
  }),
  [CmdCode.DynamicRankActivityReward]: rankContests.award((_, { activityId, guildReward }, own) => ({
    activityId,
    reward: own.ranking.claim(guildReward),
  })),
  [CmdCode.DynamicRankActivityInfo]: (player) => ({
    list: rankContests.runs(player).map((run) => {
      const { dyCanReceivedReward, dyGuildMemberReward } = claimsOf(run.ranking);
      return {
        activityId: run.activityId,
        // A rank without a reward counts as claimed. Otherwise, the client would keep the badge after the last claim.
        alreadyReceived: !dyCanReceivedReward,
        canReceivedReward: dyCanReceivedReward || dyGuildMemberReward,
        guildMemberReward: dyGuildMemberReward,
      };
    }),
  }),
  [CmdCode.DynamicGuildMemberRank]: rankContests.always(({ world }, { activityId }, { ranking: own }) => ({
    activityId,
    rankInfos: rankingVO(world, own.members),
    score: own.score,
    curRank: own.memberPlace || -1,
    historyMax: own.best,
  })),
};
