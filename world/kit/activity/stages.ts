import { rankStageRef } from '#features/contests/rankContest/tables';
import { CmdCode } from '#protocol/codes';
import { rankingMeasures } from '../measures';
import { cachePerFile, type RowReader } from './files';
import { type Goals, type GoalsMemory, goals, type RewardGoal } from './goals';
import type { ActivityPart, Round } from './parts';
import type { Ranking } from './ranking';

interface Memory extends GoalsMemory<number> {
  /** Number of reached rewards of which the client has been notified. */
  told: number;
}

const stagesIn = (rows: RowReader): RewardGoal<number>[] =>
  rows(rankStageRef).map((row) => ({ ...row, goal: row.process }));
const stagesOf = cachePerFile(stagesIn);

const goalsPart = goals<number>({
  rows: stagesIn,
  now: ({ round }) => (round as Round & { readonly ranking: Ranking }).ranking.score,
});

/**
 * Part of a contest with rewards for certain scores. Notifies the client of each newly reached reward, because the
 * client only learns the player's score when it requests the ranking.
 */
export const stages: ActivityPart<Memory, Goals<number>> = {
  fresh: (...whose) => ({ ...goalsPart.fresh(...whose), told: 0 }),
  isMoved: ({ score }, what) => what === score?.by || rankingMeasures.has(score?.by ?? ''),
  of(round, memory, name) {
    const own = goalsPart.of(round, memory, name);
    const deed = (): boolean => {
      const reached = stagesOf(round.file).filter(({ goal }) => goal <= own.count).length;
      const isNew = reached > memory.told;
      memory.told = reached;
      if (isNew) round.player.tell(CmdCode.DynamicRankActivityBc, { activityId: round.activityId });
      return isNew;
    };
    return Object.assign(own, { deed });
  },
};
