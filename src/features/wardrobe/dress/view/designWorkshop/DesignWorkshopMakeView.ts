import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { trackTap } from '#kit/dialog/trackTap';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { DesignWorkshopMakeViewUI } from '#ui/dress/designWorkshop/DesignWorkshopMakeView';
import { DesignWorkshopProxy } from '../../DesignWorkshopProxy';
import { DesignWorkshoRefMgr, type WorkshopPiece } from '../../DesignWorkshoRefMgr';
import { ClothingRefMgr, ClothingSuitRefMgr, type Piece } from '../../DressRefs';
import { DressUtil } from '../../DressUtil';

const pieceOf = ({ reward }: WorkshopPiece): Piece | null =>
  ClothingRefMgr.it.rowOf(ItemUtils.design2itemList(reward)[0]?.itemRefId ?? 0);

/** Makes the pieces of a workshop suit, one after another. */
export class DesignWorkshopMakeView extends view(DesignWorkshopMakeViewUI, eOpenRefId.DesignWorkshop)<number> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.DesignWorkShopMakeClothes]: this.updateUI,
      [CmdCode.ItemBc]: () => {
        this.ui.list.refresh();
        this.showPiece();
      },
    };
  }

  protected override onInitUI(): void {
    const { panel, list, btnMake, btnPreview } = this.ui;
    panel.dressed = (clothes) => this.setFemaleBg(clothes);
    list.selectEnable = true;
    list.selectHandler = () => this.showPiece();
    btnMake.clickHandler = () => this.make();
    btnPreview.clickHandler = () => {
      trackTap(btnPreview, 'DressSuitUpgradeView');
      DressUtil.openDressSuitDetailView(this.args, DesignWorkshopMakeView.NAME);
    };
  }

  /** Selects the next piece to be made. */
  protected override updateUI(): void {
    const { ui } = this;
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(this.args);
    if (!suit) return;
    const rows = DesignWorkshoRefMgr.it.getMakeClothesRefs(suit.refId);
    const made = this.info?.makeRefIds.length ?? 0;
    const total = suit.clothingRefIds.length;
    ui.txtSuit.text = suit.name;
    DressUtil.setStarByCount(ui.viewStar, suit.star);
    ui.txtProgress.text = `${made}/${total}`;
    ui.bar.value = made / total;
    ui.list.array = rows;
    ui.list.selectedIndex = Math.max(
      0,
      rows.findIndex(({ refId }) => !this.info?.isAlreadyMake(refId)),
    );
    ui.list.scrollTo(ui.list.selectedIndex - 1);
    this.showPiece();
  }

  private get info() {
    return DesignWorkshopProxy.re.getInfoById(this.args);
  }

  private showPiece(): void {
    const { ui, info } = this;
    const row = ui.list.selectedItem as WorkshopPiece | null;
    const piece = row && pieceOf(row);
    if (!piece) return;
    const isMade = !!info?.isAlreadyMake(row.refId);
    const isTurn = !!info?.isUnlock(row.refId);
    const canPay = ItemUtils.isCostEnough(row.cost);
    const before = DesignWorkshoRefMgr.it.getPreMakeParts(row.refId);
    ui.panel.show(piece, TalentProxy.re.getTalentNum());
    ui.listCost.array = ItemUtils.design2itemList(row.cost);
    ui.imgDone.visible = isMade;
    ui.btnMake.visible = !isMade && isTurn;
    ui.btnMake.gray = !canPay;
    ui.txtLock.text = !isTurn && before ? StringUtil.format(Language.m221, pieceOf(before)?.name) : '';
    RPMgr.setIcon(ui.btnMake.visible && canPay, ui.btnMake);
  }

  private make(): void {
    const { list, btnMake } = this.ui;
    const row = list.selectedItem as WorkshopPiece | null;
    if (btnMake.gray) UIHelper.showTips(Language.m222);
    else if (row) void submit(btnMake, () => DesignWorkshopProxy.re.sendDesignWorkShopMakeClothes(row.refId));
  }
}
