import type { Image } from '#engine/ui/Image';
import { TempleRefMgr } from '#features/business/temple/TempleRefMgr';
import { TempleUtils } from '#features/business/temple/TempleUtils';
import { toAttributeRows } from '#features/business/temple/view/toAttributeRows';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { GodBuyDetailDialogUI } from '#ui/godBuy/GodBuyDetailDialog';

/** Previews the god of a pack, at the god's highest level and stage. */
export class GodBuyDetailDialog extends view(GodBuyDetailDialogUI)<number> {
  protected override onInitUI(): void {
    const { ui, args: godId } = this;
    const { it } = TempleRefMgr;
    const god = it.getRef(godId)!;
    const [level, stage] = [it.getMaxLv(godId), it.getMaxStage(godId)];
    const last = it.getStageRef(godId, stage);
    const skills = it.getSkillRefs(godId);
    ui.lbTitle.text = god.name;
    ui.img.skin = PathUtil.getSkill(skills[0]?.icon ?? '');
    ui.img.on('click', this, () => pushView(ui.img, 'GodBuySkillPreDialog', god));
    ui.lblLv.text = `LV.${skills.length}`;
    ui.lblStage.text = `${last?.name ?? ''}${StringUtil.format(Language.p37, level)}`;
    ui.statue.show(last);
    ui.uiName.update(god, true, stage, level);
    ui.list.array = toAttributeRows(TempleUtils.allPropDesc(godId, level, stage, false));
    for (const { refId, pic, lockPic } of it.getPartRefs()) {
      const name = level >= it.getprogNum(godId, refId)[1] ? pic : lockPic;
      const medal: Image = ui[`imgItem${refId}` as 'imgItem1'];
      medal.skin = name ? PathUtil.getTemple(name) : '';
    }
  }
}
