import { ItemUtils } from '#data/item/ItemUtils';
import { ItemRefMgr } from '#data/ref/tables/ItemRefs';
import { Language } from '#framework/Language';
import { DressPiecePanelUI } from '#ui/dress/shop/DressPiecePanel';
import { DressHelper } from '../../DressHelper';
import { DressProxy } from '../../DressProxy';
import { ClothingRefMgr, ClothingTypeRefMgr, type Piece } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

/** Details of a piece of clothing, next to a figure that wears it. */
export class DressPiecePanel extends DressPiecePanelUI {
  /** Called when the figure wears another piece, so that the view can change its background. */
  dressed: (clothes: readonly number[]) => void = () => {};
  private worn = 0;

  constructor() {
    super();
    this.txtOperateName.text = Language.p404;
    this.txtAtkName.text = Language.p142;
    this.txtHpName.text = Language.p143;
  }

  /** Shows a piece of clothing, and the total of the attributes that it adds to `partners` partners. */
  show(piece: Piece, partners = 1): void {
    const { refId, typeRefId, clothingAttrRefId } = piece;
    const level = DressProxy.re.getClothAttrInfo(refId)?.level ?? 0;
    const power = ClothingRefMgr.it.getClothingAttrRef(clothingAttrRefId, level);
    const sum = ([one = 0]: readonly number[] = []): string => `+${one * partners}`;
    this.txtName.text = piece.name;
    this.txtType.text = ClothingTypeRefMgr.it.getClothingTypeRefById(typeRefId)?.name ?? '';
    this.txtDesc.text = ItemRefMgr.it.getItemRef(refId)?.desc ?? '';
    this.txtOwned.text = `${Language.p294}:${ItemUtils.getResItemNum(refId)}`;
    this.txtForAll.visible = partners > 1;
    this.txtOperate.text = sum(power?.operate);
    this.txtAtk.text = sum(power?.minAtk);
    this.txtHp.text = sum(power?.minHp);
    DressUtil.setStar(this.viewStar, piece);
    this.listRated.array = DressUtil.getSortedStyleRatedList(piece);
    this.listLabel.array = DressUtil.getLabelList(piece);
    this.wear(refId);
  }

  /** Puts a piece of clothing on the figure, unless the figure already wears this piece. */
  private wear(piece: number): void {
    if (this.worn === piece) return;
    this.worn = piece;
    const outfit = DressUtil.previewOutfit(piece);
    DressHelper.putModelWithClothes(this.boxModel, outfit, (model) => {
      if (this.worn !== piece) return;
      DressHelper.focusOn(model, piece);
      this.dressed(outfit);
    });
  }
}
