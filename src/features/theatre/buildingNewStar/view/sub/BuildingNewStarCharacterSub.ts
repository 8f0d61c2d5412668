import { PathUtil } from '#framework/util/PathUtil';
import { BuildingNewStarCharacterSubUI } from '#ui/buildingNewStar/sub/BuildingNewStarCharacterSub';
import { TalentLabelRefMgr } from '../../BuildingStarNewRefs';

/** Label of a partner. Matching labels raise the score bonus of backstage partners. */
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
