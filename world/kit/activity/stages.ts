import { rankStageRef } from '#features/contests/rankContest/tables';
import { CmdCode } from '#protocol/codes';
import { measures } from '../measures';
import { perFile, type Rows } from './files';
import { type Goal, type Goals, type GoalsMemory, goals } from './goals';
import type { Part, Round } from './parts';
import type { Ranking } from './ranking';

interface Memory extends GoalsMemory<number> {
  /** So many she knows to have reached. */
  told: number;
}

const stagesIn = (rows: Rows): Goal<number>[] => rows(rankStageRef).map((row) => ({ ...row, goal: row.process }));
const stagesOf = perFile(stagesIn);

const part = goals<number>({
  rows: stagesIn,
  now: ({ round }) => (round as Round & { readonly ranking: Ranking }).ranking.score,
});

/**
 * Scores that a contest rewards on the way, whatever its `ranking` counts. Her client knows her score only from the
 * board, so it is told when it has something new to find there.
 */
export const stages: Part<Memory, Goals<number>> = {
  fresh: (...whose) => ({ ...part.fresh(...whose), told: 0 }),
  isMoved: ({ score }, what) => what === score?.by || measures.has(score?.by ?? ''),
  of(round, memory, name) {
    const own = part.of(round, memory, name);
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
