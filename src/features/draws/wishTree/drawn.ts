import { ItemProxy } from '#data/item/ItemProxy';
import type { ItemVO } from '#data/item/ItemVO';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { ClothingRefMgr } from '#features/wardrobe/dress/DressRefs';
import type { DressViewType } from '#features/wardrobe/dress/DressUtil';
import { eITEM_TYPE } from '#framework/enums/items';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { WishTreeProxy } from './WishTreeProxy';

/** Finished draw in a clothes lottery. Its dialogs first present new pieces one by one, then list all prizes. */
export interface ClothesDraw {
  readonly type: DressViewType;
  readonly isTen: boolean;
  readonly won: readonly ItemVO[];
  /** Queues the dialog that lists all prizes. */
  readonly showAll: (won: readonly ItemVO[]) => void;
  /** Whether to list all prizes at the end even if each prize already had a dialog of its own. */
  readonly isListed?: boolean;
}

const { PriorityDressDetail, PriorityWishTreeDressDetail } = DialogViewManager;
const RARE_ORDER = 4;

/** Whether an item is a single piece of clothing, not a whole suit. */
export const isClothingItem = ({ type }: ItemVO): boolean => type === eITEM_TYPE.clothes;
const clothesLast = (won: readonly ItemVO[]): ItemVO[] => [
  ...won.filter((item) => !isClothingItem(item)),
  ...won.filter(isClothingItem),
];

/**
 * Whether a piece of clothing from a tenfold draw gets a dialog of its own: only if it is rare, or new and part of a
 * suit.
 */
function isPresented({ itemRefId }: ItemVO): boolean {
  if ((ItemRefMgr.it.getItemRef(itemRefId)?.order ?? 0) >= RARE_ORDER) return true;
  return (ClothingRefMgr.it.rowOf(itemRefId)?.suitRefId ?? 0) > 0 && ItemProxy.re.getCount(itemRefId) <= 1;
}

type Send = () => Promise<readonly ItemVO[]>;
/** Waits for the player's swipe, then requests the lottery draw. Returns no prizes if the player leaves before. */
export type DrawGesture = (send: Send) => Promise<readonly ItemVO[]>;

/** Draws in a clothes lottery and shows the prizes. Returns false if the player left before the draw. */
export async function drawClothes(
  send: Send,
  stroke: DrawGesture | undefined,
  how: Omit<ClothesDraw, 'won'>,
): Promise<boolean> {
  const won = await (stroke ? stroke(send) : send());
  if (won.length > 0) showDrawn({ ...how, won });
  return won.length > 0;
}

/** Queues all dialogs about the prizes at once, so that they appear even if the player closes the lottery's view. */
function showDrawn(drawn: ClothesDraw): void {
  const { isListed = false, isTen, showAll, type, won } = drawn;
  WishTreeProxy.re.lastDraw = drawn;
  const pieces = won.filter(isClothingItem);
  const introduced = isTen ? pieces.filter(isPresented) : pieces;
  for (const piece of introduced) {
    const earlier = pieces.slice(0, pieces.indexOf(piece)).map(({ itemRefId }) => itemRefId);
    const args = [piece.itemRefId, type, null, earlier, pieces] as const;
    DialogViewManager.ins().pushWithPriority(PriorityDressDetail, 'DressDetailView', args);
  }
  // List all prizes if the player hasn't seen any yet, or if they include other items than clothes.
  const isUnseen = introduced.length === 0;
  if (isListed || isUnseen || pieces.length < won.length) showAll(clothesLast(won));
}

/** Lists all prizes of the last draw. Called when the player skips the rest of the presentation. */
export function listSkippedPrizes(): void {
  const { lastDraw } = WishTreeProxy.re;
  if (!lastDraw) return;
  DialogViewManager.ins().clearDialog(PriorityWishTreeDressDetail);
  lastDraw.showAll(clothesLast(lastDraw.won));
}

/** Whether the last draw in a clothes lottery was a draw of ten prizes. */
export const wasTenDraw = (): boolean => WishTreeProxy.re.lastDraw?.isTen ?? false;
