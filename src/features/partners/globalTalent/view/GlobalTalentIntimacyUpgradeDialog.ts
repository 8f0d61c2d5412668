import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import type { CmdGlobalTalentVO } from '#protocol/net';
import { GlobalTalentIntimacyUpgradeDialogUI } from '#ui/globalTalent/GlobalTalentIntimacyUpgradeDialog';

/** Celebrates a new friendship level. */
export class GlobalTalentIntimacyUpgradeDialog extends view(
  GlobalTalentIntimacyUpgradeDialogUI,
  eOpenRefId.globalTalent,
)<readonly [friend: CmdGlobalTalentVO]> {
  protected override updateUI(): void {
    const { ui } = this;
    const [{ refId, levelVO }] = this.args;
    ui.imgHead.skin = PathUtil.getHeadImgUrl(refId);
    ui.lbLevel.text = levelVO?.level ?? 0;
    EffectHelper.showUpgradeTitleEffect(0, 0, ui.boxEffect);
  }
}
