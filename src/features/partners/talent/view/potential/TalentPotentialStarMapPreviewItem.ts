import { ITEM_QUALITY } from '#framework/enums/items';
import { PathUtil } from '#framework/util/PathUtil';
import { TalentPotentialStarMapPreviewItemUI } from '#ui/talent/potential/TalentPotentialStarMapPreviewItem';
import { TalentProficiencyRefMgr, TalentRefMgr, type TalentStarMapRef } from '../../TalentRefs';
import { showStarMapGains, starMapGains } from './starMapGains';

const OUTLINES: Readonly<Record<number, string>> = { 1: '#3e9058', 2: '#4784a7', 3: '#af783c', 4: '#c14a4b' };

/** Preview of a star map, with the total bonuses when this map and all maps before it are complete. */
export class TalentPotentialStarMapPreviewItem extends TalentPotentialStarMapPreviewItemUI {
  set dataSource(row: readonly [map: TalentStarMapRef, talent: number]) {
    this.setData(...row);
  }

  setData({ refId, icon, previewName, desc, desc2 }: TalentStarMapRef, talent: number): void {
    const last = TalentProficiencyRefMgr.it.getTalentProficiencyRefByMapId(refId).at(-1)?.level ?? 0;
    const isRed = (TalentRefMgr.it.getTalentRefById(talent)?.order ?? 0) >= ITEM_QUALITY.RED;
    this.lbName.text = previewName;
    this.lbName.strokeColor = OUTLINES[refId] ?? this.lbName.strokeColor;
    this.imgMap.skin = PathUtil.getTalentPotentialStarMapBg(icon);
    this.lbTips.text = isRed ? desc2 : desc;
    showStarMapGains(this.listAttr, starMapGains(last));
  }
}
