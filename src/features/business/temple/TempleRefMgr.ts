import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { singleton } from '#framework/singleton';
import { type GodLevel, type GodSkill, type GodStage, rowOrLast } from './TempleRules';
import * as tables from './tables';

export type GodRef = RowOf<typeof tables.fiveGodsRef>;
export type StatuePart = RowOf<typeof tables.fiveGodsPartsRef>;
export type GodPack = RowOf<typeof tables.fiveGodsDirectBuyRef>;

const Gods = refs(tables.fiveGodsRef, { id: 'get', all: 'all' });
const Stages = refs(tables.fiveGodsStageRef, { by: { of: 'refId' } });
const Levels = refs(tables.fiveGodsLevelRef, { by: { of: 'refId' } });
const Parts = refs(tables.fiveGodsPartsRef, { all: 'all' });
const Skills = refs(tables.fiveGodsSkillRef, { by: { of: 'godRefId' } });
const Packs = refs(tables.fiveGodsDirectBuyRef, { id: 'get', all: 'all' });

/** Design tables of the temple. For stages and levels beyond the last row, the last row is returned. */
export class TempleRefMgr {
  static get it(): TempleRefMgr {
    return singleton(this);
  }

  getRefs = (): GodRef[] => Gods.it.all();
  getRef = (god: number): GodRef | null => Gods.it.get(god);

  getStageRef = (god: number, stage: number): GodStage | undefined => rowOrLast(Stages.it.of(god), stage - 1);
  getMaxStage = (god: number): number => Stages.it.of(god).length;

  /** Design row for a god's level, from 0. Levels above the highest use the highest row. */
  getLevelRef = (god: number, level: number): GodLevel | undefined => rowOrLast(Levels.it.of(god), level);
  getMaxLv = (god: number): number => Levels.it.of(god).length - 1;

  /** First and last level at which a part of a god's statue is built. The last level completes the part. */
  getprogNum(god: number, part: number): readonly [low: number, high: number] {
    const levels = Levels.it.of(god).flatMap(({ partsId, level }) => (partsId === part ? level : []));
    return [Math.min(9999, ...levels.map((level) => level || 1)), Math.max(0, ...levels)];
  }

  getPartRefs = (): StatuePart[] => Parts.it.all();
  getSkillRefs = (god: number): GodSkill[] => Skills.it.of(god);
  getBuyRefs = (): GodPack[] => Packs.it.all();
  getBuyRef = (pack: number): GodPack | null => Packs.it.get(pack);
}
