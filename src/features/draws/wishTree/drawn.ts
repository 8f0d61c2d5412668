import { ItemProxy } from '#data/item/ItemProxy';
import type { ItemVO } from '#data/item/ItemVO';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { ClothingRefMgr } from '#features/wardrobe/dress/DressRefs';
import type { DressViewType } from '#features/wardrobe/dress/DressUtil';
import { eITEM_TYPE } from '#framework/enums/items';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { WishTreeProxy } from './WishTreeProxy';

/** A draw of clothes, whose pieces introduce themselves before all that came is listed. */
export interface Drawn {
  readonly type: DressViewType;
  readonly isTen: boolean;
  readonly won: readonly ItemVO[];
  /** Puts the list of everything into the queue. */
  readonly showAll: (won: readonly ItemVO[]) => void;
  /** The list has something to say even when each piece was seen. */
  readonly isListed?: boolean;
}

const { PriorityDressDetail, PriorityWishTreeDressDetail } = DialogViewManager;
const FINE = 4;

export const isPiece = ({ type }: ItemVO): boolean => type === eITEM_TYPE.clothes;
const inOrder = (won: readonly ItemVO[]): ItemVO[] => [...won.filter((item) => !isPiece(item)), ...won.filter(isPiece)];

/** Of ten draws only what is fine, or new in a suit. */
function isWorthALook({ itemRefId }: ItemVO): boolean {
  if ((ItemRefMgr.it.getItemRef(itemRefId)?.order ?? 0) >= FINE) return true;
  return (ClothingRefMgr.it.rowOf(itemRefId)?.suitRefId ?? 0) > 0 && ItemProxy.re.getCount(itemRefId) <= 1;
}

type Send = () => Promise<readonly ItemVO[]>;
/** Something to do before the draw is sent: it may come to nothing. */
export type Stroke = (send: Send) => Promise<readonly ItemVO[]>;

/** Draws, and shows what came, if anything did. */
export async function drawClothes(send: Send, stroke: Stroke | undefined, how: Omit<Drawn, 'won'>): Promise<boolean> {
  const won = await (stroke ? stroke(send) : send());
  if (won.length > 0) showDrawn({ ...how, won });
  return won.length > 0;
}

/** Everything waits in one queue, so that neither a skipped piece nor a closed page loses the rest. */
function showDrawn(drawn: Drawn): void {
  const { isListed = false, isTen, showAll, type, won } = drawn;
  WishTreeProxy.re.lastDraw = drawn;
  const pieces = won.filter(isPiece);
  const introduced = isTen ? pieces.filter(isWorthALook) : pieces;
  for (const piece of introduced) {
    const earlier = pieces.slice(0, pieces.indexOf(piece)).map(({ itemRefId }) => itemRefId);
    const args = [piece.itemRefId, type, null, earlier, pieces] as const;
    DialogViewManager.ins().pushWithPriority(PriorityDressDetail, 'DressDetailView', args);
  }
  // She paid for ten, and would see none of them.
  const isUnseen = introduced.length === 0;
  if (isListed || isUnseen || pieces.length < won.length) showAll(inOrder(won));
}

/** She passed over the other pieces: then all are listed, also where nothing else came. */
export function showSkipped(): void {
  const { lastDraw } = WishTreeProxy.re;
  if (!lastDraw) return;
  DialogViewManager.ins().clearDialog(PriorityWishTreeDressDetail);
  lastDraw.showAll(inOrder(lastDraw.won));
}

export const wasTen = (): boolean => WishTreeProxy.re.lastDraw?.isTen ?? false;
