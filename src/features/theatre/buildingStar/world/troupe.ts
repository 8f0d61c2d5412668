/*
 * Answers theatre requests about the season, tasks, popularity levels and season rankings, and
 * tells players about season changes. Opening the theatre grants a one-time bonus and repeats an
 * open role offer before the current state is returned. Live progress comes from the player's run
 * of the season, while ranks, winners and their outfits come from the list of finished seasons.
 * Once started, a daily clock event announces the beginning and end of a season to players who are
 * online.
 */
import { isFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdBuildingStarInfoRspMsg, type CmdBuildingStarPlayerRankInfo, CmdRankType } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { grant, ownedCount, resolveGoods } from '#world/kit/goods';
import { requireOwnedOutfit } from '#world/kit/judge';
import { defineRankingBoard } from '#world/kit/ranks';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { JI_JI, seasonAuditions, XIN_QING } from '../BuildingStarRules';
import { buildingStarLevelRef } from '../tables';
import { canRaisePopularityLevel, popularityPointsOf, popularityStateOf } from './popularity';
import { sendRoleOffer } from './troupeAuditions';
import {
  pastSeasons,
  seasonRanking,
  seasonTaskFields,
  seasonTimes,
  type TroupeRound,
  troupe,
  winnerImages,
} from './troupeSeason';

const levels = loadRows(buildingStarLevelRef);
/**
 * The info reply lists the player's ranks in this order.
 */
const SEASON_BOARDS = [CmdRankType.buildingStarFinishCount, CmdRankType.buildingStarScore];
/** The first visit to the theatre raises the player's mood and enthusiasm to at least this value. */
const FIRST_SPIRITS = 60;

defineRankingBoard(CmdRankType.popularity, popularityPointsOf);

const visits = definePlayerState('theatre', () => ({ hasCome: false }));

function grantFirstVisit(player: Player): void {
  const own = visits(player);
  // While the theatre is locked the flag stays unset, so the player still gets the bonus on the
  // first visit after it opens.
  if (own.hasCome || !isFeatureOpen(player, eOpenRefId.BuildingStar)) return;
  own.hasCome = true;
  // Only the gap is filled: 45 mood leads to a grant of 15, while 70 gives -10, which the filter
  // below removes.
  const short = [XIN_QING, JI_JI].map((id) => ({ id, count: FIRST_SPIRITS - ownedCount(player, id) }));
  grant(
    player,
    short.filter(({ count }) => count > 0),
  );
}

/** The player's ranks in the last finished season. */
function lastSeasonRanks(player: Player, run: TroupeRound | undefined): MessageBody<CmdBuildingStarPlayerRankInfo>[] {
  // Until a first season has ended there are no ranks to send.
  const last = pastSeasons(player).at(-1);
  if (!last) return [];
  // Index 0 becomes rank 1, and a player who isn't in the ranking gets 0. `getRankReward` is also
  // true when nothing can be claimed: without a run, or while the run's season is still in
  // progress.
  return SEASON_BOARDS.map((rankType) => ({
    rankType,
    rank: (last.places[rankType]?.indexOf(player.id) ?? -1) + 1,
    getRankReward: !run || run.isOngoing || seasonRanking(run, rankType)!.isPaid,
  }));
}

function infoOf(player: Player): MessageBody<CmdBuildingStarInfoRspMsg> {
  // Without a run, the reply keeps the season times and the popularity but leaves out the fields
  // of the player's own season.
  const [run] = troupe.runs(player);
  const { level, taken } = popularityStateOf(player);
  // Compared only with the start times below, so the reply also lists auditions that are already
  // over.
  const now = player.world.clock.now();
  return {
    globalInfo: seasonTimes(player),
    popularityLevel: level,
    levelRewardRefIds: taken,
    playerRankInfo: lastSeasonRanks(player, run),
    ...(run && {
      ...seasonTaskFields(run.seasonTask),
      buyVitTimes: run.own.boughtStamina,
      nowSignAuditionId: run.own.signed,
      startAuditionIds: seasonAuditions(run.startTime).flatMap(({ refId, start }) => (start <= now ? refId : [])),
    }),
  };
}

/**
 * Saves the stage outfit of a player who won a ranking in the last season. Each winner can choose an outfit only once.
 */
function saveWinnerOutfit(player: Player, rankType: number, clothes: number[]) {
  // First place is index 0 of the stored ranking. An unknown ranking type has no places and is
  // refused by the same check.
  const shown = pastSeasons(player).at(-1);
  if (!shown || shown.places[rankType]?.[0] !== player.id) throw new Refusal('只有这一季的头名可以定造型');
  if (shown.looks[rankType]) throw new Refusal('造型已经定下了');
  // Saving comes after this check, so an outfit that is refused here doesn't use up the winner's
  // only choice.
  requireOwnedOutfit(player, clothes);
  shown.looks[rankType] = clothes;
  return { rankType, clothingRefId: clothes };
}

export const requestHandlers: Handlers = {
  [CmdCode.BuildingStarInfo]: (player) => {
    grantFirstVisit(player);
    sendRoleOffer(troupe.runs(player)[0]);
    return infoOf(player);
  },
  [CmdCode.BuildingStarTaskInfo]: (player) => ({
    tasks: troupe
      .runs(player)
      .flatMap((run) => run.tasks.list().map(({ taskRefId: refId, progress, state }) => ({ refId, progress, state }))),
  }),
  [CmdCode.BuildingStarTaskReward]: troupe.always((_, { refId }, { tasks }) => {
    // The claim comes first, because the reply must carry the state that the task has after it.
    const reward = tasks.claim(refId);
    const { progress, state } = tasks.infoOf(refId)!;
    return { task: { refId, progress, state }, reward };
  }),
  [CmdCode.BuildingStarSeasonTaskReward]: troupe.always((_, __, { seasonTask }) => {
    const reward = seasonTask.claim();
    return { seasonTaskState: seasonTaskFields(seasonTask).seasonTaskState, reward };
  }),

  // Raises the level by one per request. The reward of the new level has to be claimed separately.
  [CmdCode.BuildingStarLevelUp]: (player) => {
    const fame = popularityStateOf(player);
    if (!canRaisePopularityLevel(player)) throw new Refusal('名气还不够晋升');
    return { popularityLevel: ++fame.level };
  },
  [CmdCode.BuildingStarLevelReward]: (player, { levelRewardRefId: level }) => {
    const fame = popularityStateOf(player);
    const row = levels.get(level);
    // At level 2, for example, reward 2 can be taken once, and reward 3 is refused.
    if (!row || level > fame.level || fame.taken.includes(level)) throw new Refusal('这份奖励现在不能领');
    fame.taken.push(level);
    return { levelRewardRefIds: fame.taken, reward: grant(player, resolveGoods(row.reward)) };
  },

  [CmdCode.BuildingStarRankReward]: troupe.award((player, { rankType }, run) => {
    // The ranking type comes from the request, so an unknown one is refused before anything is
    // claimed.
    const board = seasonRanking(run, rankType);
    if (!board) throw new Refusal('没有这个榜');
    // Claimed before the ranks are read, so `getRankReward` is already true in the reply.
    const reward = board.claim();
    return { rankInfo: lastSeasonRanks(player, run).find((place) => place.rankType === rankType), reward };
  }),
  // A negative season returns the whole history. A season that isn't in the history gives an empty
  // list.
  [CmdCode.BuildingStarRankTopHistory]: (player, { season }) => ({
    seasonInfos: pastSeasons(player)
      .filter((past) => season < 0 || past.season === season)
      .map((past) => ({
        season: past.season,
        openTime: past.openTime,
        closeTime: past.closeTime,
        images: winnerImages(player, past),
      })),
  }),
  [CmdCode.BuildingStarChangeRankTopImage]: (player, { rankType, clothingRefId }) =>
    saveWinnerOutfit(player, rankType, clothingRefId),
};

/** Notifies a player at midnight if a theatre season has begun or ended. */
function notifySeasonChange(player: Player): void {
  const { clock } = player.world;
  const globalInfo = seasonTimes(player);
  // Season times are compared with the start of the current day, so the notices depend on seasons
  // that begin and end exactly at midnight.
  const today = clock.startOf(clock.dayOf());
  const isOver = globalInfo.endTime === today;
  if (isOver || globalInfo.startTime === today) player.tell(CmdCode.BuildingStarGlobalInfoChangeBc, { globalInfo });
  const last = pastSeasons(player).at(-1);
  // The winners follow the season notice and come from the newest finished season, so that list
  // must already include the season that has just ended.
  if (isOver && last) player.tell(CmdCode.BuildingStarRankEndBc, { images: winnerImages(player, last) });
}

export function start(world: World): void {
  // Cards of players whose theatre is still locked don't get a level here.
  world.events.on('card', (player, card) => {
    if (isFeatureOpen(player, eOpenRefId.BuildingStar)) card.popularityLevel = popularityStateOf(player).level;
  });
  // Players who are offline get no notice. They receive the season times with their next info
  // request.
  world.clock.each('day', () => {
    for (const player of world.online()) if (isFeatureOpen(player, eOpenRefId.BuildingStar)) notifySeasonChange(player);
  });
}
