import { SystemDescRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { eSystemType } from '#framework/enums/eSystemType';
import { view } from '#framework/view/view';
import { WxShareTipsViewUI } from '#ui/share/WxShareTipsView';
import type { Inviter } from '../WxShareProxy';
import { nameWithServer } from './item/WxFriendInviteeItem';

/** Shows a new player the friend who sent the invitation. */
export class WxShareTipsView extends view(WxShareTipsViewUI)<{ readonly data: Inviter }> {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { data } = this.args;
    ui.viewHead.setDataById(data.avatar ?? 0, data.avatarFrame ?? 0);
    ui.lblName.text = nameWithServer(data);
    ui.lblDesc.html = Markup.ours(SystemDescRefMgr.it.getSystemDescRefById(eSystemType.wxShare)?.desc ?? '');
  }
}
