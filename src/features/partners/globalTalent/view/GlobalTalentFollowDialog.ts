import { ItemVO } from '#data/item/ItemVO';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdGlobalTalentVO } from '#protocol/net';
import { GlobalTalentFollowDialogUI } from '#ui/globalTalent/GlobalTalentFollowDialog';
import { GlobalTalentProxy } from '../GlobalTalentProxy';
import { btnBuyClickHandler, postcardCount } from './gifts';

const AUTO = eOpenRefId.GlobalTalentAuto;
const USED = 'TalentFollow';

const orderOf = ({ refId }: CmdGlobalTalentVO): number => TalentRefMgr.it.getTalentRefById(refId)?.order ?? 0;

/** Lists the friends that the player follows, and sends gifts to one or all of them. */
export class GlobalTalentFollowDialog extends view(GlobalTalentFollowDialogUI, eOpenRefId.globalTalent) {
  protected override listens(): EventHandlers {
    const { GlobalTalentList, GlobalTalentGift, GlobalTalentFocus, GlobalTalentBuyGiftStrength } = CmdCode;
    return {
      ...onAny([GlobalTalentList, GlobalTalentGift, GlobalTalentFocus, GlobalTalentBuyGiftStrength], this.updateUI),
      ...onAny([CmdCode.FuncOpenBc, CmdCode.ItemBc], this.updateUI),
    };
  }

  private get followed(): readonly CmdGlobalTalentVO[] {
    return GlobalTalentProxy.re
      .getTalentList()
      .filter(({ focus }) => focus)
      .sort((a, b) => orderOf(b) - orderOf(a) || a.refId - b.refId);
  }

  private get strength(): number {
    return this.followed.reduce((sum, { giftVO }) => sum + (giftVO?.giftCount ?? 0), 0);
  }

  protected override onInitUI(): void {
    const { btnAdd, btnGet, boxUnlock, imgCost } = this.ui;
    imgCost.skin = new ItemVO(eCURRENCY_INITIAL_TYPE.POSTCARD).getItemIcon();
    btnAdd.clickHandler = btnBuyClickHandler;
    btnGet.clickHandler = () => this.giveAll();
    if (gameHooks.functionClosed(AUTO)) UIHelper.addVipUnlockItem(boxUnlock, AUTO);
  }

  protected override updateUI(): void {
    const { ui, followed } = this;
    const isSold = !gameHooks.hideRecharge();
    ui.listTalent.array = followed;
    ui.lbCost.text = Math.min(this.strength, postcardCount());
    ui.btnGet.gray = gameHooks.functionClosed(AUTO) !== '';
    ui.btnGet.visible = isSold;
    ui.boxCost.visible = isSold;
    newFeatureBadge.show(ui.btnGet, AUTO, USED);
  }

  private giveAll(): void {
    if (!OpenMgr.checkTipsOpen(AUTO)) return;
    if (this.strength <= 0) gameHooks.showTips(Language.p430);
    else if (postcardCount() <= 0) gameHooks.showTips(Language.p429);
    else {
      void submit(this.ui.btnGet, () => GlobalTalentProxy.re.sendGlobalTalentGift());
      newFeatureBadge.hide(this.ui.btnGet, USED);
    }
  }
}
