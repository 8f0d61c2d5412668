import { PathUtil } from '#framework/util/PathUtil';
import { BuildingNewStarCharacterSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarCharacterSub';
import { TalentLabelRefMgr } from '../../BuildingStarNewRefs';

/** Label for a character trait of a partner. Traits that match the week's play raise the audition score. */
export class BuildingNewStarCharacterSub extends BuildingNewStarCharacterSubUI {
  set dataSource(label: number) {
    if (label) this.setData(label);
  }

  setData(label: number): void {
    const row = TalentLabelRefMgr.it.getTalentLabelRefById(label);
    if (!row) return;
    this.imgBg.skin = PathUtil.getBuildingNewStar(row.labelBg);
    this.labName.text = row.labelName;
    this.labName.color = row.labelColor;
    this.labName.strokeColor = row.strokeColor;
  }
}
