import { ItemVO } from '#data/item/ItemVO';
import { poolPrizes } from '#features/partners/talentRecruit/RecruitRefs';
import { ClothingRefMgr, ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { Compare } from '#framework/util/Compare';

/** Suit (a named set of clothes) whose pieces can be won in a lottery. */
export interface LotterySuit {
  readonly title: string;
  readonly star: number;
  /** Whether the suit is available only for a limited time. */
  readonly isLimited: boolean;
  readonly items: readonly ItemVO[];
  readonly suitId: number;
}

const suitOrder = Compare.start<LotterySuit>(({ isLimited }) => isLimited)
  .reverse()
  .then(({ star }) => star)
  .reverse()
  .then(({ suitId }) => suitId)
  .end();

/** Groups the prizes of a lottery by suit. Limited suits come first, then those with more stars. */
export function suitsAmong(items: readonly number[], limited: readonly number[] = []): LotterySuit[] {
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
    .sort(suitOrder);
}

/** Suits whose pieces can be won from a lottery pool. */
export const suitsInPool = (pool: number): LotterySuit[] =>
  suitsAmong(poolPrizes([pool]).map(({ itemRefId }) => itemRefId));
