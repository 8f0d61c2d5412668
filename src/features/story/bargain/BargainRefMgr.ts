import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { EnemyRefMgr } from '#features/partners/fight/FightRefs';
import { singleton } from '#framework/singleton';
import type { BargainScoreRef, BargainStageRef } from './BargainRules';
import * as tables from './tables';

export type { BargainStageRef };

type Trick = RowOf<typeof tables.bargainTypeRandomRef>;
type TrickLevel = RowOf<typeof tables.bargainTypeLevelRef>;
export type OneTimeDealReward = RowOf<typeof tables.bargainStageProcessRewardRef>;

const Stages = refs(tables.bargainStageRef, { id: 'get', all: 'all' });
const Scores = refs(tables.bargainScoreRef, { id: 'get' });
const Tricks = refs(tables.bargainTypeRandomRef, { id: 'get' });
const Levels = refs(tables.bargainTypeLevelRef, { id: 'get' });
const Rewards = refs(tables.bargainStageProcessRewardRef, { all: 'all' });

/** Design tables of negotiations: deals, cards and rewards. */
export class BargainRefMgr {
  static get it(): BargainRefMgr {
    return singleton(this);
  }

  getStage = (stage: number): BargainStageRef | null => Stages.it.get(stage);
  getStages = (): BargainStageRef[] => Stages.it.all();
  getScore = (id: number): BargainScoreRef | null => Scores.it.get(id);
  getRandom = (trick: number): Trick | null => Tricks.it.get(trick);
  getLevel = (stage: number, level: number): TrickLevel | null => Levels.it.get(`${stage}_${level}`);
  getRewards = (): OneTimeDealReward[] => Rewards.it.all();

  /**
   * Picture of the person who negotiates with the player. `mood` is 0 for an unfriendly face; higher moods are
   * friendlier. Deals without such pictures show the boss.
   */
  getFace({ faces, bossEnemyGroupRefId: group }: BargainStageRef, mood: number): number | string {
    const moods = faces.split(',').filter(Boolean);
    return moods[Math.min(mood, moods.length - 1)] ?? EnemyRefMgr.it.getEnemyRefByGroupId(group)[0]?.talentId ?? '';
  }
}
