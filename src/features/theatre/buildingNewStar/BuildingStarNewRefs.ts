/*
 * Wraps the theatre's tables in managers with named lookups, so that callers ask for a role, a
 * bonus or a date text instead of searching rows. The methods written here read the rows through
 * getRefs() and take the period, rank and bonus rules from NewStarRules. Some results depend on
 * row order, with the first or last row standing for the limit of a range.
 */
import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { rangeContains } from '#features/theatre/buildingStar/BuildingStarRules';
import { singleton } from '#framework/singleton';
import { weekStart } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { findPartnerBonus, lastRankOfRole, phasePeriod } from './NewStarRules';
import * as tables from './tables';

export type NewStarRole = RowOf<typeof tables.buildingStarNewRankRef>;

export class BuildingStarNewTimeRefMgr extends refs(tables.buildingStarNewTimeRef, {
  id: 'getBuildingStarNewTimeRefRefDicttRefById',
  all: 'getRefs',
}) {
  static override get it(): BuildingStarNewTimeRefMgr {
    return singleton(this);
  }

  /** Formats the dates on which the auditions and the play begin, as "2026.06.01-2026.06.05". */
  getActivityTime(): string {
    // The text ends with the day on which the last phase begins, not the day on which it ends. A
    // missing row counts as offset 0, so an empty table gives the week's start twice.
    const all = this.getRefs();
    const startOf = (row: (typeof all)[number] | undefined): number => phasePeriod(row, weekStart()).start;
    return TimerUtils.period(startOf(all[0]), startOf(all.at(-1)));
  }
}

export class BuildingStarNewRankRefMgr extends refs(tables.buildingStarNewRankRef, {
  id: 'getBuildingStarNewRankRefRefById',
  all: 'getRefs',
}) {
  static override get it(): BuildingStarNewRankRefMgr {
    return singleton(this);
  }

  getDifficultyRef(difficulty: number): NewStarRole | undefined {
    return this.getRefs().find((row) => row.difficulty === difficulty);
  }

  /** Best role that a player with this audition rank can win; undefined if the rank is too low for any role. */
  getRef(place: number): NewStarRole | undefined {
    return this.getRefs().find(({ rank }) => rangeContains(rank, place));
  }

  /**
   * Keeps one entry per place, in order, so a role that covers several places is repeated.
   */
  getFrontRefs(): (NewStarRole | undefined)[] {
    return [1, 2, 3].map((place) => this.getRef(place));
  }

  /**
   * Reads the upper limit of the last row, so the role with the lowest ranks must come last:
   * "4#10" there gives 10.
   */
  getRankTotalNum(): number {
    const last = this.getRefs().at(-1);
    return last ? lastRankOfRole(last) : 0;
  }

  /** Next role that requires more than `heat` (points from audition matches); otherwise the lead role. */
  getHeatRef(heat: number): NewStarRole | undefined {
    // The comparison below is strict: with requirements of 0, 100 and 300, a heat of 100 selects
    // the 300 row, and a heat of 300 gets it through the fallback.
    const rising = this.getRefs().sort((a, b) => a.heat - b.heat);
    return rising.find((row) => row.heat > heat) ?? rising.at(-1);
  }
}

export class BuildingStarNewPartnerEffectRefMgr extends refs(tables.buildingStarNewPartnerEffectRef, {
  id: 'getBuildingStarNewPartnerEffectRefById',
  all: 'getRefs',
}) {
  static override get it(): BuildingStarNewPartnerEffectRefMgr {
    return singleton(this);
  }

  getRef = findPartnerBonus;

  /** Score bonus of a backstage partner, in percent. */
  getAddition(labels: number, star: number, quality: number): number {
    // The table holds hundredths of a percent, so 320 becomes 3.2. A combination without a row
    // adds 0.
    return (this.getRef(labels, star, quality)?.addition ?? 0) / 100;
  }
}

export const BuildingStarNewConfigRefMgr = refs(tables.buildingStarNewConfigRef, {
  id: 'getBuildingStarNewConfigRefDicttRefById',
  all: 'getRefs',
});
export const BuildingStarNewPlayStageRewardRefMgr = refs(tables.buildingStarNewPlayStageRewardRef, {
  id: 'getBuildingStarNewPlayStageRewardRefById',
  all: 'getRefs',
});
export const BuildingStarNewRankRewardRefMgr = refs(tables.buildingStarNewRankRewardRef, { all: 'getRefs' });
export const TalentLabelRefMgr = refs(tables.talentLabelRef, { id: 'getTalentLabelRefById' });
