import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { DressShopItemInfo } from '#features/wardrobe/dress/DressShopItemInfo';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { PurchaseAuthority } from '#framework/enums/shops';
import type { DreamTypeEnum } from '#framework/enums/troupe';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DreamShopUI } from '#ui/dream/DreamShop';
import { DreamRefMgr, type DreamSuit, dreamShopId } from '../DreamRefMgr';
import { pieceGoodsIds } from '../DreamRules';

const SLIDE_MS = 400;

const isOpen = ({ type, suitIdNum }: DreamSuit): boolean => DreamRefMgr.it.getHaveSuitNum(type) >= suitIdNum;
const isMissing = ({ refId }: DressShopItemInfo): boolean => ItemProxy.re.getCount(refId) <= 0;

/** Shop panel that sells the suits of a collection piece by piece. The next suit replaces a complete suit. */
export class DreamShop extends DreamShopUI {
  private type!: DreamTypeEnum;
  private suit: DreamSuit | null = null;
  private piece: DressShopItemInfo | null = null;
  /** Whether the player lacked the selected piece at the last update. Used to detect a purchase. */
  private isMissing = false;

  /**
   * Opens the shop for a collection. `ready`: requests that determine what the player can buy. The suits appear when
   * all requests have finished, even if some failed.
   */
  async show(type: DreamTypeEnum, ready: readonly Promise<unknown>[]): Promise<void> {
    this.type = type;
    const { panelSuit, listContent, btnBuy } = this;
    panelSuit.tapHandler = (suit: DreamSuit) => this.choose(suit);
    listContent.selectEnable = true;
    listContent.selectHandler = () => this.showPiece(listContent.selectedItem as DressShopItemInfo | null);
    btnBuy.clickHandler = () => this.buy();
    await Promise.allSettled(ready);
    if (this.destroyed) return;
    const { ShopPurchaseItem, ClothingSuitActiveBc, BuildingStarNewHeatRankInfo } = CmdCode;
    AppFacade.it.listen(this, {
      ...onAny([ShopPurchaseItem, ClothingSuitActiveBc, BuildingStarNewHeatRankInfo], () => this.refresh()),
      [CmdCode.ItemBc]: (items) => {
        if (items.some((item) => item !== eCURRENCY_INITIAL_TYPE.DOLLAR)) this.refresh();
      },
    });
    this.showSuits();
  }

  private showSuits(): void {
    const suits = DreamRefMgr.it.getSortAllRefs(this.type);
    this.panelSuit.array = suits;
    this.panelSuit.scrollTo(0);
    if (suits[0]) this.choose(suits[0]);
  }

  private choose(suit: DreamSuit): void {
    if (!isOpen(suit)) {
      gameHooks.showTips(StringUtil.format(Language.x132, suit.suitIdNum));
      return;
    }
    this.suit = suit;
    this.panelSuit.selectedIndex = this.panelSuit.array.indexOf(suit);
    this.imgGround.skin = gameHooks.clothingBackground(
      ClothingSuitRefMgr.it.getClothingSuitRefById(suit.suitId)?.clothingRefIds ?? [],
    );
    this.showPieces();
  }

  /** Lists the pieces of the selected suit, and selects the first piece that the player lacks. */
  private showPieces(): void {
    const { listContent, suit } = this;
    const pieces = suit ? pieceGoodsIds(suit).flatMap((goods) => DressShopItemInfo.newInit(goods) ?? []) : [];
    const first = pieces.find(isMissing) ?? pieces[0];
    listContent.selectedIndex = -1;
    listContent.array = pieces;
    listContent.selectedIndex = first ? pieces.indexOf(first) : -1;
    listContent.scrollTo(listContent.selectedIndex);
  }

  private showPiece(piece: DressShopItemInfo | null): void {
    this.piece = piece;
    if (!piece) return;
    this.isMissing = isMissing(piece);
    this.btnBuy.gray = !this.isMissing;
    const { parameter, purchaseAuthority, taskDesc } = piece.shopItemRef;
    const isForSale = ShopProxy.re.isItemUnlock(piece.shopItemRef);
    this.viewAttribute.visible = true;
    this.viewAttribute.show(piece.clothing);
    this.boxPur.visible = isForSale;
    this.boxRank.visible = !isForSale;
    this.cost.show(piece.cost ?? null);
    const condition = purchaseAuthority === PurchaseAuthority.newStarRank ? Language.forLeaders : Language.p661;
    this.labRank.text = taskDesc || StringUtil.format(condition, parameter);
  }

  /** Updates the lists of suits and pieces. Removes the selected suit if it is complete, unless it is the last one. */
  private refresh(): void {
    const { panelSuit, listContent, suit, piece } = this;
    const isLast = panelSuit.array.at(-1) === suit;
    const suits = isLast ? panelSuit.array : DreamRefMgr.it.getSortAllRefs(this.type);
    if (suit && suits.includes(suit)) {
      panelSuit.array = suits;
      panelSuit.selectedIndex = suits.indexOf(suit);
      if (piece && isMissing(piece) === this.isMissing) {
        listContent.refresh();
        this.showPiece(piece);
      } else this.showPieces();
      return;
    }
    // The next suit is still locked. Wait for the server's next message, which reports the current suit as complete.
    if (suits[0] && !isOpen(suits[0])) return;
    this.showSuits();
    for (const cell of panelSuit.cells) cell.sway.from({ x: cell.width + panelSuit.spaceX }, SLIDE_MS);
  }

  private buy(): void {
    const { btnBuy, piece } = this;
    if (!piece) return;
    if (ItemUtils.getResItemNum(piece.refId) > 0) gameHooks.showTips(Language.y53);
    else pushView(btnBuy, 'ColouredGlazeExchangeDialog', [dreamShopId(this.type), piece]);
  }
}
