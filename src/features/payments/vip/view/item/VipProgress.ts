import { GlobalData } from '#data/player/GlobalData';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { Localization } from '#platform/edition/Localization';
import { VipProgressUI } from '#ui/vip/item/VipProgress';
import { VipLevelRefMgr } from '../../VipRefs';

/** The player's VIP level and the progress to the next one. */
export class VipProgress extends VipProgressUI {
  constructor() {
    super();
    this.update();
  }

  update(): void {
    const { vipExp, vipLevel } = GlobalData.player;
    const { y110, y198, xf57 } = Language;
    const next = VipLevelRefMgr.it.getVipLevelRefById(vipLevel + 1);
    this.imgLevel.skin = PathUtil.getVipName(vipLevel);
    this.txtExp.text = next ? `${vipExp}/${next.vipScore}` : `${vipExp}`;
    this.pro.value = next ? vipExp / next.vipScore : 1;
    this.lbDesc.text = next
      ? StringUtil.format(y198, Localization.getLocalRechargeVipExp(next.vipScore - vipExp))
      : y110;
    this.lbDesc1.text = next ? `VIP${next.refId}${xf57}` : '';
  }
}
