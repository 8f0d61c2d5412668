import { refs } from '#data/ref/refs';
import { sortRows } from '#data/ref/rows';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { findTrainingLimits, type TRAINABLE_ATTRIBUTES } from './TalentRules';
import * as tables from './tables';

export type TalentRef = RowOf<typeof tables.talentRef>;
export type TalentLevelRef = RowOf<typeof tables.talentLevelRef>;
export type TalentStarRef = RowOf<typeof tables.talentStarRef>;
export type TalentMaxRef = RowOf<typeof tables.talentMaxRef>;
export type TalentTrainingRef = RowOf<typeof tables.talentTrainingRef>;
export type TalentProficiencyRef = RowOf<typeof tables.talentProficiencyRef>;
export type TalentStarMapRef = RowOf<typeof tables.talentStarMapRef>;
export type TalentAureoleRef = RowOf<typeof tables.talentAureoleRef>;
export type SkillConfigRef = RowOf<typeof tables.skillConfigRef>;
export type FettersSkillRef = RowOf<typeof tables.fettersSkillRef>;
export type TalentMapRef = RowOf<typeof tables.talentMapRef>;

export const TalentRefMgr = refs(tables.talentRef, { id: 'getTalentRefById', all: 'getAllRefs' });
export const TalentStarMapRefMgr = refs(tables.talentStarMapRef, { id: 'getTalentStarMapRefById', all: 'getAllRefs' });
export const FettersSkillRefMgr = refs(tables.fettersSkillRef, { id: 'getFettersSkillRefById' });

export class TalentLevelRefMgr extends refs(tables.talentLevelRef, { id: 'rowOf' }) {
  static override get it(): TalentLevelRefMgr {
    return singleton(this);
  }

  getTalentLevelRefById = (refId: number, level: number): TalentLevelRef | null => this.rowOf(`${refId}_${level}`);
}

/** Upgrade steps towards a partner's stars. Five steps make a star. */
export class TalentStarRefMgr extends refs(tables.talentStarRef, { id: 'rowOf', by: { stepsOf: 'refId' } }) {
  static override get it(): TalentStarRefMgr {
    return singleton(this);
  }

  getTalentStarRef2ById = (talent: number, lv: number): TalentStarRef | null =>
    this.rowOf(`${TalentRefMgr.it.getTalentRefById(talent)?.starLvId}_${lv}`);

  getTalentStarRefById = (talent: number, star: number, stage = 0): TalentStarRef | null =>
    this.getRefListByTalentIdAndAllStage(talent).find((row) => row.star === star && row.stage === stage) ?? null;

  getRefListByTalentIdAndAllStage = (talent: number): TalentStarRef[] =>
    this.stepsOf(TalentRefMgr.it.getTalentRefById(talent)?.starLvId ?? 0);
}

export class TalentMaxRefMgr extends refs(tables.talentMaxRef, { id: 'rowOf' }) {
  static override get it(): TalentMaxRefMgr {
    return singleton(this);
  }

  getTalentMaxRefById = (qualification: number, star: number): TalentMaxRef | null =>
    this.rowOf(`${qualification}_${star}`);
}

export class TalentTrainingRefMgr extends refs(tables.talentTrainingRef, { by: { bandsOf: 'qualification' } }) {
  static override get it(): TalentTrainingRefMgr {
    return singleton(this);
  }

  getTalentTrainingRefById = (level: number, qualification: number): TalentTrainingRef =>
    findTrainingLimits(this.bandsOf(qualification), level, qualification);

  /** Lowest partner level at which an attribute can be trained to `value`; 0 if no level allows it. */
  levelFor(qualification: number, column: (typeof TRAINABLE_ATTRIBUTES)[number][1], value: number): number {
    const bands = sortRows(this.bandsOf(qualification), 'level');
    const at = bands.findIndex((band) => band[column] >= value);
    return at < 0 ? 0 : (bands[at - 1]?.level ?? 0) + 1;
  }
}

export class TalentProficiencyRefMgr extends refs(tables.talentProficiencyRef, {
  id: 'getTalentProficiencyRefById',
  all: 'getAllRefs',
  by: { pointsOf: 'starMap' },
}) {
  static override get it(): TalentProficiencyRefMgr {
    return singleton(this);
  }

  getTalentProficiencyRefByMapId = (map: number): TalentProficiencyRef[] =>
    this.pointsOf(map).filter(({ level }) => level > 0);
}

export class TalentAureoleRefMgr extends refs(tables.talentAureoleRef, {
  id: 'rowOf',
  all: 'getAllRefs',
  by: { rowsOf: 'order' },
}) {
  static override get it(): TalentAureoleRefMgr {
    return singleton(this);
  }

  getRefById = (order: number, refId: number, level: number): TalentAureoleRef | null =>
    this.rowOf(`${order}_${refId}_${level}`);
}

export class SkillConfigRefMgr extends refs(tables.skillConfigRef, { id: 'rowOf' }) {
  static override get it(): SkillConfigRefMgr {
    return singleton(this);
  }

  getSkillConfigRefById = (id: number, level: number): SkillConfigRef | null => this.rowOf(`${id}_${level}`);
}

export class TalentMapRefMgr extends refs(tables.talentMapRef, { id: 'rowOf' }) {
  static override get it(): TalentMapRefMgr {
    return singleton(this);
  }

  getTalentMapRefById = (qualification: number, level: number): TalentMapRef | null =>
    this.rowOf(`${qualification}_${level}`);
}
