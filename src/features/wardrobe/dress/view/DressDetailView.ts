import { ItemProxy } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import type { GetWayItem } from '#features/goods/item/view/item/GetWayItem';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { CGuideUid } from '#framework/enums/guide';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { DialogViewManager } from '#framework/view/DialogViewManager';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { MusicManager } from '#kit/sound/MusicManager';
import { CmdCode } from '#protocol/codes';
import { DressDetailViewUI } from '#ui/dress/DressDetailView';
import { DressDetailLevelItem2UI } from '#ui/dress/item/DressDetailLevelItem2';
import { DressHelper } from '../DressHelper';
import { DressProxy } from '../DressProxy';
import { ClothingRefMgr, ClothingSuitRefMgr, ClothingTypeRefMgr, type Piece } from '../DressRefs';
import { DressUtil, DressViewType } from '../DressUtil';
import { dressHooks } from '../hooks';
import { DressDetailLevelItem1 } from './item/DressDetailLevelItem1';

interface Drawn {
  readonly itemRefId: number;
}

type Args = readonly [
  piece: number,
  type: DressViewType,
  closed?: (() => void) | null,
  /** Ids of earlier pieces from the same lottery draw. */
  earlier?: readonly number[],
  /** Items of the same reward or lottery draw. Used to present each new suit only once. */
  drawn?: readonly Drawn[],
];

const FROM_DRAWS: readonly DressViewType[] = [DressViewType.WishTree, DressViewType.LimitLottery];

/** Position of the light effect around a new piece, in pixels. */
const LIGHT_POSITION = { x: -500, y: -500 };

/** Details of a piece of clothing. Also presents new pieces, with a light effect. */
export class DressDetailView extends view(DressDetailViewUI)<Args> {
  override readonly goesOn = true;
  /** Called when the view closes. Contains several callbacks if the view stayed open for several new pieces. */
  private closeCallbacks: (() => void)[] = [];
  private isOwned = false;
  private isSkipped = false;

  protected override listens(): EventHandlers {
    return onAny([NotifyName.CLOTH_LEVEL, CmdCode.ItemBc], this.showOwned);
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid32, this.ui.btnClose);
  }

  private get piece(): Piece | null {
    return ClothingRefMgr.it.rowOf(this.args[0]);
  }

  protected override onInitUI(): void {
    const { btnNext, btnSkip, listObtain } = this.ui;
    btnNext.clickHandler = () => this.destroy();
    btnSkip.clickHandler = () => this.skip();
    listObtain.renderHandler = (cell: GetWayItem) => {
      cell.itemId = this.args[0];
    };
  }

  protected override updateUI(): void {
    const { piece } = this;
    const [, type, closed] = this.args;
    if (closed) this.closeCallbacks.push(closed);
    if (!piece) {
      this.destroy();
      return;
    }
    ShopProxy.re.setShopDetailItemId(piece.refId);
    this.show(piece);
    if (type !== DressViewType.Normal) this.playNewPieceEffect();
    this.isGuideReady = true;
  }

  private show(piece: Piece): void {
    const { ui } = this;
    const item = ItemRefMgr.it.getItemRef(piece.refId);
    const suit = piece.suitRefId > 0 ? ClothingSuitRefMgr.it.getClothingSuitRefById(piece.suitRefId) : null;
    const ways = item?.obtainMethod ?? [];
    ui.txtName.text = piece.name;
    ui.txtDesc.text = item?.desc ?? '';
    ui.txtType.text = ClothingTypeRefMgr.it.getClothingTypeRefById(piece.typeRefId)?.name ?? '';
    ui.txtSuit.visible = suit !== null;
    ui.txtSuit.text = `${Language.p318}:${suit?.name}`;
    ui.imgRank.skin = DressUtil.getRankImageSkin(DressUtil.getClothesRank(piece));
    DressUtil.setStar(ui.viewStar, piece);
    DressHelper.putClothes(piece.refId, ui.boxClothes);
    ui.listRated.array = DressUtil.getSortedStyleRatedList(piece);
    ui.listLabel.array = DressUtil.getLabelList(piece);
    // Hide the list of sources if the player has just received the piece.
    ui.boxObtain.visible = ways.length > 0 && this.args[1] === DressViewType.Normal;
    ui.listObtain.array = ways;
    ui.boxDraw.visible = FROM_DRAWS.includes(this.args[1]) && dressHooks.isFromTen(this.args[1]);
    this.showOwned();
  }

  /**
   * Shows how many copies the player owns. Updated when items change, for example after the player got the piece from a
   * source listed here.
   */
  private showOwned(): void {
    const [piece] = this.args;
    this.isOwned = ItemProxy.re.getCount(piece) > 0;
    this.ui.txtOwned.text = `${Language.p322}:${ItemUtils.getResItemNum(piece)}`;
    this.showLevel();
  }

  /** Shows the piece's bonus for each partner or, if the player doesn't own the piece, the total for all partners. */
  private showLevel(): void {
    const { piece, isOwned } = this;
    const { boxLevel } = this.ui;
    if (!piece) return;
    const level = DressProxy.re.getClothAttrInfo(piece.refId)?.level ?? (isOwned ? null : 0);
    const row = level === null ? null : ClothingRefMgr.it.getClothingAttrRef(piece.clothingAttrRefId, level);
    for (const child of [...boxLevel.children]) child.destroy();
    if (isOwned) boxLevel.addChild(new DressDetailLevelItem1()).show(row);
    else boxLevel.addChild(new DressDetailLevelItem2UI()).viewValues.show(row, TalentProxy.re.getTalentNum());
  }

  private playNewPieceEffect(): void {
    MusicManager.ins().playSound('17huodefuzhuang');
    EffectHelper.putAtlasEffect('dress/getNewClothes', this.ui.boxEffect, LIGHT_POSITION, 10, 'lighter');
  }

  protected override finalClose(): void {
    // Read these values first: a callback may open the view again for the next piece.
    const { closeCallbacks: closed, piece, showsSuitNext: tellsOfSuit } = this;
    ShopProxy.re.setShopDetailItemId(0);
    this.closeCallbacks = [];
    for (const goOn of closed) goOn();
    if (piece && tellsOfSuit) queueSuitDialog(piece);
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, DressDetailView.NAME);
  }

  /**
   * Whether closing this view opens the dialog about the piece's suit. If a reward contains several pieces of a suit,
   * only the last piece opens the dialog.
   */
  private get showsSuitNext(): boolean {
    const { piece } = this;
    const [, type, , , others = []] = this.args;
    const suit = piece && type !== DressViewType.Normal && !this.isSkipped ? findNewSuit(piece) : 0;
    const later = type === DressViewType.GetSuit ? others.map(({ itemRefId }) => itemRefId) : [];
    return suit > 0 && !DressUtil.getClothesRefById(later).some((one) => findNewSuit(one) === suit);
  }

  /** Skips the details of the remaining pieces of a lottery draw. Still presents each new suit once. */
  private skip(): void {
    const [, , , earlier = [], drawn = []] = this.args;
    const told = new Set(DressUtil.getClothesRefById(earlier).map(findNewSuit));
    this.isSkipped = true;
    DialogViewManager.ins().clearDialog(DialogViewManager.PriorityDressDetail);
    for (const piece of DressUtil.getClothesRefById(drawn.map(({ itemRefId }) => itemRefId))) {
      const suit = findNewSuit(piece);
      if (suit > 0 && !told.has(suit)) {
        trackTap(this.ui.btnSkip, 'DressClothingSuitDialog');
        queueSuitDialog(piece);
      }
      told.add(suit);
    }
    this.destroy();
    EventCenter.eventAll(NotifyName.Wish_Skip_Reward);
  }
}

/** Returns the suit of a new piece. 0 if the player owned the piece before, or if it belongs to no suit. */
const findNewSuit = ({ refId, suitRefId }: Piece): number => (ItemProxy.re.getCount(refId) <= 1 ? suitRefId : 0);

const queueSuitDialog = (piece: Piece): void =>
  DialogViewManager.ins().pushWithPriority(DialogViewManager.PriorityClothingSuit, 'DressClothingSuitDialog', [piece]);
