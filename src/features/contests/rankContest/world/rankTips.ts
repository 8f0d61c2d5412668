import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdRankNotifyNextRewardVO, CmdRankNotifyReduceVO } from '#protocol/net';
import { rankingsWithTips } from '#world/kit/activity/ranking';
import { ownRankIn, type RankingEntry } from '#world/kit/ranks';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

/** Players are notified of the next rank reward if their score has to grow by at most this share: 0.1 is 10%. */
const MAX_MISSING_SHARE = 0.1;

interface KnownRank {
  /** Id of the ranked player or, in guild contests, of the player's guild. */
  readonly id: number;
  /** Rank at the last check. If the player's rank is worse now, the player is notified. */
  place: number;
  /** Best rank with a reward that the player was already told to be close to; infinite for none. */
  target: number;
}

/** Last known ranks of each player, by contest. Cleared at login, so that changes while offline aren't reported. */
const knownRanks = new WeakMap<Player, Map<string, KnownRank>>();

/**
 * Notifies a player of lost ranks, and of rank rewards within reach. `boards` caches the rankings, by contest and
 * server.
 */
function notifyRankChanges(player: Player, boards: Map<string, readonly RankingEntry[]>): void {
  const known = knownRanks.get(player) ?? new Map<string, KnownRank>();
  knownRanks.set(player, known);
  const reduces: MessageBody<CmdRankNotifyReduceVO>[] = [];
  const nextRewards: MessageBody<CmdRankNotifyNextRewardVO>[] = [];
  for (const contest of rankingsWithTips.flatMap((runs) => runs(player))) {
    const { activityId, isOngoing } = contest.round;
    if (!isOngoing) continue;
    const key = `${activityId} ${player.record.serverId}`;
    const places = boards.get(key) ?? contest.places;
    boards.set(key, places);
    const { myRank: nowRank, myScore } = ownRankIn(places, player);
    if (nowRank === 0) continue;
    const { id } = places[nowRank - 1]!;
    const last = known.get(activityId);
    const before = last?.id === id ? last : { id, place: nowRank, target: Number.POSITIVE_INFINITY };
    known.set(activityId, before);
    if (nowRank > before.place) reduces.push({ activityId, oldRank: before.place, nowRank });
    before.place = nowRank;
    const next = contest.nextFrom(nowRank, places);
    if (!next || next.targetRank >= before.target || next.needScore > myScore * MAX_MISSING_SHARE) continue;
    before.target = next.targetRank;
    nextRewards.push({ activityId, ...next });
  }
  if (reduces.length + nextRewards.length > 0) player.tell(CmdCode.ActivityRankScoreChangeBc, { reduces, nextRewards });
}

export function start(world: World): void {
  world.events.on('entered', (player) => knownRanks.delete(player));
  world.clock.each('slow', () => {
    const boards = new Map<string, readonly RankingEntry[]>();
    for (const player of world.online()) notifyRankChanges(player, boards);
  });
}
