import { CmdCode } from '#protocol/codes';
import type { Body } from '#protocol/message';
import type { CmdRankNotifyNextRewardVO, CmdRankNotifyReduceVO } from '#protocol/net';
import { tipping } from '#world/kit/activity/ranking';
import { type Place, standingIn } from '#world/kit/ranks';
import type { Player } from '#world/Player';
import type { World } from '#world/world';

/** What she lacks for the next reward, as a share of what she has: from there on it is worth a last effort. */
const NEAR = 0.1;

interface Heard {
  /** Whose place it was: hers, or that of the guild that she had then. */
  readonly id: number;
  /** Her place when it was looked at last. */
  place: number;
  /** The best reward that she was called to. */
  target: number;
}

/** By contest. Who comes in begins anew: what happened meanwhile she sees on the board. */
const heard = new WeakMap<Player, Map<string, Heard>>();

/** `boards` has how all stand whom somebody asked for already, by contest and server. */
function tell(player: Player, boards: Map<string, readonly Place[]>): void {
  const known = heard.get(player) ?? new Map<string, Heard>();
  heard.set(player, known);
  const reduces: Body<CmdRankNotifyReduceVO>[] = [];
  const nextRewards: Body<CmdRankNotifyNextRewardVO>[] = [];
  for (const contest of tipping.flatMap((runs) => runs(player))) {
    const { activityId, isOngoing } = contest.round;
    if (!isOngoing) continue;
    const key = `${activityId} ${player.record.serverId}`;
    const places = boards.get(key) ?? contest.places;
    boards.set(key, places);
    const { myRank: nowRank, myScore } = standingIn(places, player);
    if (nowRank === 0) continue;
    const { id } = places[nowRank - 1]!;
    const last = known.get(activityId);
    const before = last?.id === id ? last : { id, place: nowRank, target: Number.POSITIVE_INFINITY };
    known.set(activityId, before);
    if (nowRank > before.place) reduces.push({ activityId, oldRank: before.place, nowRank });
    before.place = nowRank;
    const next = contest.nextFrom(nowRank, places);
    if (!next || next.targetRank >= before.target || next.needScore > myScore * NEAR) continue;
    before.target = next.targetRank;
    nextRewards.push({ activityId, ...next });
  }
  if (reduces.length + nextRewards.length > 0) player.tell(CmdCode.ActivityRankScoreChangeBc, { reduces, nextRewards });
}

export function start(world: World): void {
  world.events.on('entered', (player) => heard.delete(player));
  world.clock.each('slow', () => {
    const boards = new Map<string, readonly Place[]>();
    for (const player of world.online()) tell(player, boards);
  });
}
