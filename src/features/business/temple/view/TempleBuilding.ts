import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import { open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TempleBuildingUI } from '#ui/temple/TempleBuilding';
import { RPTempleCtrl } from '../badges';
import { TempleProxy } from '../TempleProxy';
import { type GodRef, TempleRefMgr } from '../TempleRefMgr';
import { TempleUtils } from '../TempleUtils';

/** The court of the gods. */
export class TempleBuilding extends view(TempleBuildingUI, eOpenRefId.Temple) {
  protected override listens(): Listens {
    const { FiveGodsInfo, FiveGodsUnlock, FiveGodsStageUp, FiveGodsLevelUp, FiveGodsConditionUnlockBc } = CmdCode;
    return on(
      [FiveGodsInfo, FiveGodsUnlock, FiveGodsStageUp, FiveGodsLevelUp, FiveGodsConditionUnlockBc, CmdCode.ItemBc],
      this.updateUI,
    );
  }

  private placeOf({ refId }: GodRef) {
    const { ui } = this;
    return {
      statue: ui[`imgBuild${refId}` as 'imgBuild1'],
      title: ui[`imgTitle${refId}` as 'imgTitle1'],
      hint: ui[`imgUnlock${refId}` as 'imgUnlock1'],
    };
  }

  protected override onInitUI(): void {
    const { btnAdd } = this.ui;
    btnAdd.on('click', this, () => open(btnAdd, 'AddDialog'));
    for (const god of TempleRefMgr.it.getRefs()) {
      const { statue, title } = this.placeOf(god);
      RPMgr.setNode(title, RPTempleCtrl.path(god.refId));
      for (const control of [statue, title]) control.on('click', this, () => open(control, 'TempleMain', god));
    }
  }

  protected override updateUI(): void {
    for (const god of TempleRefMgr.it.getRefs()) {
      const info = TempleProxy.re.getInfo(god.refId);
      if (!info) continue;
      const { unlock, stage, level } = info;
      const { statue, title, hint } = this.placeOf(god);
      statue.show(unlock ? TempleRefMgr.it.getStageRef(god.refId, stage) : null);
      title.update(god, unlock, stage, level);
      hint.visible = !unlock && TempleUtils.canUnlock(god);
    }
  }
}
