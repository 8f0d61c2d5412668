import { CGuideUid } from '#framework/enums/guide';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { SysLog } from '#framework/log/loggers';
import { view } from '#framework/view/view';
import { DressClothingSuitDialogUI } from '#ui/dress/DressClothingSuitDialog';
import { DressHelper } from '../DressHelper';
import { ClothingSuitRefMgr, type Piece } from '../DressRefs';
import { DressUtil } from '../DressUtil';

type Args = readonly [piece: Pick<Piece, 'refId' | 'suitRefId'>, closed?: () => void];

/** Dialog after the player has received a new piece of clothing. Shows how many pieces of the suit the player owns. */
export class DressClothingSuitDialog extends view(DressClothingSuitDialogUI)<Args> {
  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid33, this.ui.btnClose);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [{ refId, suitRefId }] = this.args;
    const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
    if (!suit) {
      SysLog.error(`服装${refId}配置所属的套装${suitRefId}不存在！自动关闭套装收集弹窗`);
      this.destroy();
      return;
    }
    const { name, star, clothingRefIds: pieces } = suit;
    const owned = DressUtil.countOwned(pieces);
    ui.lblDesc.text = `${Language.p319}${name}(${owned}/${pieces.length})`;
    DressHelper.putModelWithSuit(ui.boxAvatar, suitRefId);
    DressUtil.setStarByCount(ui.viewStar, star);
    this.isGuideReady = true;
  }

  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, DressClothingSuitDialog.NAME);
    this.args[1]?.();
  }
}
