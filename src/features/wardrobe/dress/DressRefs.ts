import { refs } from '#data/ref/refs';
import type { RowOf } from '#data/ref/table';
import { SysLog } from '#framework/log/loggers';
import { singleton } from '#framework/singleton';
import type { ContestStage, Piece, SubType } from './DressRules';
import { maxSuitLevel, type SuitLevel, type SuitStage, suitLevelRow, suitStageRow } from './SuitRules';
import * as tables from './tables';

export type { ContestStage, Piece, SubType } from './DressRules';
export type { SuitLevel, SuitStage } from './SuitRules';
export type PieceAttributes = RowOf<typeof tables.clothingAttrRef>;
export type Suit = RowOf<typeof tables.clothingSuitRef>;
export type ClothingStyle = RowOf<typeof tables.clothingStyleRef>;
/** Table row of an occasion for which clothes are suitable, such as a tea party. */
export type ClothingLabel = RowOf<typeof tables.clothingLabelRef>;
/** Table row of a main type of clothes, such as jewellery, which consists of sub types such as earrings. */
export type ClothingParentType = RowOf<typeof tables.clothingParentTypeRef>;

export const ClothingParentTypeRefMgr = refs(tables.clothingParentTypeRef, {
  id: 'getClothingParentTypeRefById',
  all: 'getAllRefs',
});
export const ClothingStyleRefMgr = refs(tables.clothingStyleRef, { id: 'getClothingStyleRefById', all: 'getAllRefs' });
export const ClothingLabelRefMgr = refs(tables.clothingLabelRef, { id: 'getClothingLabelRefById', all: 'getAllRefs' });
export const ClothingSuitTypeRefMgr = refs(tables.clothingSuitTypeRef, {
  id: 'getClothingSuitTypeRefById',
  all: 'getAllRefs',
});
export const ClothingBackgroundRefMgr = refs(tables.clothingBackgroundRef, {
  id: 'getClothingBackgroundRefById',
  all: 'getAllRefs',
});
export const ClothingStageRatedRefMgr = refs(tables.clothingStageRatedRef, {
  id: 'getClothingStageRatedRefById',
  all: 'getClothingStageRatedRefList',
});
export const ClothingValueEvaluationRefMgr = refs(tables.clothingValueEvaluationRef, {
  id: 'getClothingValueEvaluationRefById',
  all: 'getAllRefs',
});

const AttributeRefs = refs(tables.clothingAttrRef, { id: 'rowOf', by: { levelsOf: 'refId' } });

export class ClothingRefMgr extends refs(tables.clothingRef, { id: 'rowOf', all: 'getAllRefs' }) {
  static override get it(): ClothingRefMgr {
    return singleton(this);
  }

  getClothingRefById(id: number): Piece | null {
    const row = this.rowOf(id);
    if (!row) SysLog.error(`ClothingRef找不到配置 服装ID:${id}`);
    return row;
  }

  getClothingAttrRef(attrRefId: number, level: number): PieceAttributes | null {
    const row = AttributeRefs.it.rowOf(`${attrRefId}_${level}`);
    if (!row) SysLog.error(`clothingAttrRef找不到配置 属性ID:${attrRefId}等级:${level}`);
    return row;
  }

  getClothingMaxLevelRef(attrRefId: number): PieceAttributes | undefined {
    return AttributeRefs.it.levelsOf(attrRefId).at(-1);
  }

  getClothingMaxLevel(attrRefId: number): number | undefined {
    return this.getClothingMaxLevelRef(attrRefId)?.level;
  }
}

export class ClothingTypeRefMgr extends refs(tables.clothingTypeRef, {
  id: 'getClothingTypeRefById',
  all: 'getAllRefs',
}) {
  static override get it(): ClothingTypeRefMgr {
    return singleton(this);
  }

  /** Sub types that need much space, such as handheld items. Callers can leave them out when they dress a model. */
  getClothesHideType(): number[] {
    return this.getAllRefs().flatMap(({ refId, hide }) => (hide ? refId : []));
  }

  /** Returns the sub type of a piece, such as hair or dress. Null if the piece is unknown. */
  typeOf(piece: number): SubType | null {
    const row = ClothingRefMgr.it.rowOf(piece);
    return row && this.getClothingTypeRefById(row.typeRefId);
  }
}

const DEFAULT_STAGE = 700200;
const byId = (rows: readonly ContestStage[]): ReadonlyMap<number, ContestStage> =>
  new Map(rows.map((row) => [row.refId, row]));

/** Contest stages: the requirements of contests, from the design tables and from the data of activities. */
export class ClothingStageRefMgr extends refs(tables.clothingStageRef, { id: 'rowOf' }) {
  static override get it(): ClothingStageRefMgr {
    return singleton(this);
  }

  private observatory = byId([]);
  private buildingStar = byId([]);

  setObservatoryStage(rows: readonly ContestStage[]): void {
    this.observatory = byId(rows);
  }

  setBuildingStarStage(rows: readonly ContestStage[]): void {
    this.buildingStar = byId(rows);
  }

  getClothingStageRefById(id: number): ContestStage {
    const { observatory, buildingStar } = this;
    return this.rowOf(id) ?? observatory.get(id) ?? buildingStar.get(id) ?? this.rowOf(DEFAULT_STAGE)!;
  }
}

const SuitLevelRefs = refs(tables.clothingSuitExpLevelRef, { by: { levelsOf: 'refId' } });
const SuitStageRefs = refs(tables.clothingSuitExpStageRef, { by: { stagesOf: 'refId' } });
const SuitAttributeRefs = refs(tables.clothingSuitAttrRef, { id: 'rowOf' });

export class ClothingSuitRefMgr extends refs(tables.clothingSuitRef, {
  id: 'getClothingSuitRefById',
  all: 'getAllRefs',
}) {
  static override get it(): ClothingSuitRefMgr {
    return singleton(this);
  }

  getSuitByType(types: readonly number[]): Suit[] {
    return this.getAllRefs()
      .filter(({ suitTypeRefId }) => types.includes(suitTypeRefId))
      .sort((a, b) => a.sort - b.sort);
  }

  getLvRefs(expLevelRefId: number): SuitLevel[] {
    return SuitLevelRefs.it.levelsOf(expLevelRefId);
  }

  getLvRef(expLevelRefId: number, level: number): SuitLevel | undefined {
    return suitLevelRow(this.getLvRefs(expLevelRefId), level);
  }

  getLvMax(expLevelRefId: number, stage: number): number {
    return maxSuitLevel(this.getLvRefs(expLevelRefId), stage);
  }

  /** Whether the suit has levels at all; most don't. See `DressSuitUtil.canLevelUp` for an affordable level-up. */
  canLevel({ expLevelRefId }: Suit): boolean {
    return this.getLvRefs(expLevelRefId).length > 1;
  }

  canStage(suitId: number): boolean {
    return this.getStageRefs(suitId).length > 0;
  }

  getStageRef(suitId: number, stage: number): SuitStage | undefined {
    return suitStageRow(this.getStageRefs(suitId), stage);
  }

  getStageRefs(suitId: number): SuitStage[] {
    return SuitStageRefs.it.stagesOf(suitId);
  }

  getAttrRef(suitId: number): RowOf<typeof tables.clothingSuitAttrRef> | null {
    return SuitAttributeRefs.it.rowOf(suitId);
  }

  /** Returns the suit that consists of exactly these pieces. */
  toSuitRef(pieces: readonly number[] | null | undefined): Suit | undefined {
    return this.getAllRefs().find(
      ({ clothingRefIds }) =>
        clothingRefIds.length === pieces?.length && clothingRefIds.every((piece) => pieces.includes(piece)),
    );
  }
}
