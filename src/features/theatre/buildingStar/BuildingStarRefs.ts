/*
 * Gives the theatre feature typed lookups over its static tables. `refs` takes a table and the
 * names that its lookup methods get: `id` finds one row by key, `all` returns the rows of the
 * table, and `by` groups rows that share a column's value. Tables that need more than this get a
 * subclass, whose own methods filter, pair or test what the generated lookups return. Callers go
 * through `it`, as in `BuildingStarRankRewardRefMgr.it.isRank(...)`.
 */
import { refs } from '#data/ref/refs';
import { rows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { friendRestBonus, joinPairs } from './BuildingStarRules';
import * as tables from './tables';

export type TroupePlay = RowOf<typeof tables.buildingStarPlayRef>;
export type TroupeRole = RowOf<typeof tables.buildingStarPlayDifficultyRef>;
export type TroupeAct = RowOf<typeof tables.buildingStarPlayStageRef>;
export type TroupeTask = RowOf<typeof tables.buildingStarTaskRef>;
export type PopularityLevelRow = RowOf<typeof tables.buildingStarLevelRef>;
export type RestOption = RowOf<typeof tables.buildingStarRestTypeRef>;

export const BuildingStarMainRefMgr = refs(tables.buildingStarMainRef, {
  id: 'getBuildingStarMainRefDicttRefById',
  all: 'getRefs',
});
export const BuildingStarAuditionRefMgr = refs(tables.buildingStarAuditionRef, {
  id: 'getBuildingStarAuditionRefById',
  all: 'getBuildingStarAuditionRefs',
});
export const BuildingStarPlayRefMgr = refs(tables.buildingStarPlayRef, { id: 'getBuildingStarPlayRefById' });
export const BuildingStarPlayBuffRefMgr = refs(tables.buildingStarPlayBuffRef, {
  id: 'getBuildingStarPlayBuffRefById',
});
export const BuildingStarLevelRefMgr = refs(tables.buildingStarLevelRef, {
  id: 'getBuildingStarLevelRefDictRefById',
  all: 'getBuildingStarLevelRefs',
});

export class BuildingStarPlayDifficultyRefMgr extends refs(tables.buildingStarPlayDifficultyRef, {
  id: 'getBuildingStarPlayDifficultyRef',
  all: 'getBuildingStarConfigRefs',
}) {
  /**
   * Narrows the type of `it` to this subclass, so that callers can reach the methods added below.
   */
  static override get it(): BuildingStarPlayDifficultyRefMgr {
    return singleton(this);
  }

  /** Ids of all theatre roles, in pairs for lists with two roles per row: "11,12", "13,21". */
  getBuildingStarConfigTwoRefs(): string[] {
    // Keeps the order of the table, with no sorting, so moving rows changes which roles share a
    // pair.
    return joinPairs(this.getBuildingStarConfigRefs().map(({ refId }) => refId));
  }
}

export class BuildingStarPlayRewardRefMgr extends refs(tables.buildingStarPlayRewardRef, { id: 'rowOf' }) {
  static override get it(): BuildingStarPlayRewardRefMgr {
    return singleton(this);
  }

  /**
   * The key joins both numbers in a fixed order: play 3 at difficulty 2 looks up "3_2".
   */
  getBuildingStarPlayRewardRef(playId: number, difficulty: number) {
    return this.rowOf(`${playId}_${difficulty}`);
  }
}

/**
 * Here `refId` is the play's id and can repeat across acts and difficulties, so the rows are
 * grouped by it instead of being looked up singly.
 */
export class BuildingStarPlayStageRefMgr extends refs(tables.buildingStarPlayStageRef, { by: { actsOf: 'refId' } }) {
  static override get it(): BuildingStarPlayStageRefMgr {
    return singleton(this);
  }

  getbuildingStarPlayStageTypeRefs(playId: number, difficulty: number): TroupeAct[] {
    return this.actsOf(playId).filter((act) => act.difficulty === difficulty);
  }
}

export class BuildingStarTaskRefMgr extends refs(tables.buildingStarTaskRef, {
  id: 'getBuildingStarTaskRef',
  all: 'getBuildingStarTaskRefs',
  by: { getPlayIdBuildingStarTaskRefDict: 'playId' },
}) {
  static override get it(): BuildingStarTaskRefMgr {
    return singleton(this);
  }

  /** Ids of all plays that have tasks, in pairs for lists with two plays per row: "1,2", "3,4". */
  getBuildingStarConfigTwoRefs(): string[] {
    // Several tasks can belong to one play, and the set keeps each play once. Tasks of plays 10,
    // 2, 10 and 1 give 1, 2, 10 after sorting, so "1,2", "10". Without the numeric comparator, 10
    // would sort before 2.
    const plays = new Set(this.getBuildingStarTaskRefs().map(({ playId }) => playId));
    return joinPairs([...plays].sort((a, b) => a - b));
  }
}

export class BuildingStarRankRewardRefMgr extends refs(tables.buildingStarRankRewardRef, {
  by: { getBuildingStarRankRewardRefs: 'rankType' },
}) {
  static override get it(): BuildingStarRankRewardRefMgr {
    return singleton(this);
  }

  /**
   * Both bounds are inclusive: a row from 4 to 10 accepts 4 and 10. `BuildingStarMainVO` passes 0
   * for a player without a rank, so a row whose range includes 0 would grant that player a reward.
   */
  isRank(rankType: number, rank: number): boolean {
    return this.getBuildingStarRankRewardRefs(rankType).some(
      ({ minRank, maxRank }) => minRank <= rank && rank <= maxRank,
    );
  }
}

export class BuildingStarVitPriceRefMgr extends refs(tables.buildingStarVitPriceRef, {
  id: 'getBuildingStarVitPriceRefById',
}) {
  static override get it(): BuildingStarVitPriceRefMgr {
    return singleton(this);
  }

  /** Maximum number of stamina purchases in a season. The table has one row for each purchase. */
  get maxNum(): number {
    // Takes the highest `refId`, not the row count, so the ids must run from 1 without gaps. The
    // leading 0 covers an empty table, where `Math.max` would otherwise return -Infinity.
    return Math.max(0, ...rows(tables.buildingStarVitPriceRef).map(({ refId }) => refId));
  }
}

export const BuildingStarRestTypeRefMgr = refs(tables.buildingStarRestTypeRef, {
  id: 'getBuildingStarRef',
  by: { getBuildingStarRestByType: 'type' },
});

export class BuildingStarRestFriendEffectRefMgr extends refs(tables.buildingStarRestFriendEffectRef, {
  id: 'getBuildingStarRestFriendEffectRef',
}) {
  static override get it(): BuildingStarRestFriendEffectRefMgr {
    return singleton(this);
  }

  getBuildingStarRestFriendEffectRangeRef = friendRestBonus;
}
