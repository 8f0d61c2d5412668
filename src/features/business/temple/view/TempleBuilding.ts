import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TempleBuildingUI } from '#ui/temple/TempleBuilding';
import { RPTempleCtrl } from '../badges';
import { TempleProxy } from '../TempleProxy';
import { TempleRefMgr } from '../TempleRefMgr';
import { TempleUtils } from '../TempleUtils';

/** Overview of the temple with the statues of the gods. */
export class TempleBuilding extends view(TempleBuildingUI, eOpenRefId.Temple) {
  protected override listens(): EventHandlers {
    const { FiveGodsInfo, FiveGodsUnlock, FiveGodsStageUp, FiveGodsLevelUp, FiveGodsConditionUnlockBc } = CmdCode;
    return onAny(
      [FiveGodsInfo, FiveGodsUnlock, FiveGodsStageUp, FiveGodsLevelUp, FiveGodsConditionUnlockBc, CmdCode.ItemBc],
      this.updateUI,
    );
  }

  /**
   * Gods with a statue in this scene. The design tables may contain more gods: the player finds them in `TempleMain`.
   */
  private get statues() {
    const { ui } = this;
    const places = TempleRefMgr.it.getRefs().map((god) => ({
      god,
      statue: ui[`imgBuild${god.refId}` as 'imgBuild1'],
      title: ui[`imgTitle${god.refId}` as 'imgTitle1'],
      hint: ui[`imgUnlock${god.refId}` as 'imgUnlock1'],
    }));
    return places.filter(({ statue }) => statue);
  }

  protected override onInitUI(): void {
    const { btnAdd } = this.ui;
    btnAdd.on('click', this, () => pushView(btnAdd, 'AddDialog'));
    for (const { god, statue, title } of this.statues) {
      RPMgr.setNode(title, RPTempleCtrl.path(god.refId));
      for (const control of [statue, title]) control.on('click', this, () => pushView(control, 'TempleMain', god));
    }
  }

  protected override updateUI(): void {
    for (const { god, statue, title, hint } of this.statues) {
      const info = TempleProxy.re.getInfo(god.refId);
      if (!info) continue;
      const { unlock, stage, level } = info;
      statue.show(unlock ? TempleRefMgr.it.getStageRef(god.refId, stage) : null);
      title.update(god, unlock, stage, level);
      hint.visible = !unlock && TempleUtils.canUnlock(god);
    }
  }
}
