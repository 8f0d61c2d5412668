import { ItemVO } from '#data/item/ItemVO';
import { prizesIn } from '#features/partners/talentRecruit/RecruitRefs';
import { ClothingRefMgr, ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { Compare } from '#framework/util/Compare';

/** A suit of which pieces can be drawn. */
export interface DrawnSuit {
  readonly title: string;
  readonly star: number;
  /** It comes only now. */
  readonly isLimited: boolean;
  readonly items: readonly ItemVO[];
  readonly suitId: number;
}

const best = Compare.start<DrawnSuit>(({ isLimited }) => isLimited)
  .reverse()
  .then(({ star }) => star)
  .reverse()
  .then(({ suitId }) => suitId)
  .end();

/** The suits among things that can be drawn: those of this time first, then the best ones. */
export function suitsAmong(items: readonly number[], limited: readonly number[] = []): DrawnSuit[] {
  const pieces = [...new Set(items)].flatMap((id) => ClothingRefMgr.it.rowOf(id) ?? []);
  const ids = new Set(pieces.map(({ suitRefId }) => suitRefId));
  return [...ids]
    .flatMap((id) => ClothingSuitRefMgr.it.getClothingSuitRefById(id) ?? [])
    .map(({ name: title, refId: suitId, star }) => ({
      title,
      star,
      suitId,
      isLimited: limited.includes(suitId),
      items: pieces
        .filter(({ suitRefId }) => suitRefId === suitId)
        .sort((a, b) => a.typeRefId - b.typeRefId)
        .map(({ refId }) => new ItemVO(refId, 1)),
    }))
    .sort(best);
}

/** Those of a pool. */
export const suitsIn = (pool: number): DrawnSuit[] => suitsAmong(prizesIn([pool]).map(({ itemRefId }) => itemRefId));
