import { Markup } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import { BuildingRefMgr } from '#features/business/building/BuildingRefs';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { SuitPropDialogUI } from '#ui/dress/suit/SuitPropDialog';
import { DressProxy } from '../../DressProxy';
import { DressSuitUtil } from '../../DressSuitUtil';

/** Lists the total bonuses that the player's clothes and suits give to partners and shops. */
export class SuitPropDialog extends view(SuitPropDialogUI) {
  protected override listens(): EventHandlers {
    return onAny([NotifyName.CLOTH_LEVEL, CmdCode.ClothingSuitActiveBc], this.updateUI);
  }

  protected override updateUI(): void {
    const { ui } = this;
    const skills = DressSuitUtil.getSkillProp();
    ui.lblCollection.text = `${Language.w216}:${DressProxy.re.getAllOwnedSuitNum()}/${DressProxy.re.getAllSuitNum()}`;
    ui.listPart.array = DressSuitUtil.getPropDesc(DressSuitUtil.getAllPartsProp());
    ui.listActive.array = DressSuitUtil.getPropDesc(DressSuitUtil.getAllActiveProp());
    ui.listSuit.array = DressSuitUtil.getPropDesc(DressSuitUtil.getAllSuitProp());
    ui.listSkill.renderHandler = ({ html }: { html: HtmlBox }, index: number) => {
      html.html = Markup.ours(ui.listSkill.getItem(index) as string);
    };
    ui.listSkill.array = skills.keys().map((key) => {
      const percent = skills.get(key)! / 100;
      if (Number(key) === 0) return StringUtil.format(Language.w221, percent);
      return StringUtil.format(Language.w220, percent, BuildingRefMgr.it.getBuildingRefById(Number(key))?.name ?? '');
    });
  }
}
