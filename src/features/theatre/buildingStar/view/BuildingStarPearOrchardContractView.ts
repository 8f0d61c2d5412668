import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { closeAt } from '#kit/view/closeAt';
import { pushView, submit } from '#kit/view/tap';
import type { CmdBuildingStarAuditionResultBC } from '#protocol/net';
import { BuildingStarPearOrchardContractViewUI } from '#ui/buildingStar/BuildingStarPearOrchardContractView';
import { BuildingStarProxy } from '../BuildingStarProxy';
import { BuildingStarUtil } from '../BuildingStarUtil';
import { roleWithPlay, showRolePoster } from './onSet';
import { baseRolePay, showPopularityPay, showRolePay } from './pay';

/** Contract for a role, which the player signs to join the play. */
export class BuildingStarPearOrchardContractView extends view(
  BuildingStarPearOrchardContractViewUI,
  eOpenRefId.BuildingStar,
)<CmdBuildingStarAuditionResultBC> {
  protected override onInitUI(): void {
    const { btnAutograph } = this.ui;
    closeAt(this, BuildingStarProxy.re.buildingStarMainVO.endTime);
    btnAutograph.clickHandler = async () => {
      const signed = await submit(btnAutograph, () =>
        BuildingStarProxy.re.sendBuildingStarCastSignReq(this.args.auditionId),
      );
      if (!signed) return;
      pushView(btnAutograph, 'BuildingStarPearOrchardShowView');
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { ui } = this;
    const part = roleWithPlay(this.args.difficultyRefId);
    if (!part) return;
    const { role, play } = part;
    showRolePoster(ui, role.refId);
    ui.labFirstParty.text = ui.labPlaygroup.text = play.name;
    ui.labPartyB.text = GlobalData.player.nickname;
    ui.labRole.text = role.roleName;
    const range = BuildingStarUtil.getRewardsDesc(role.difficulty, role.type);
    const rest = showPopularityPay(ui, baseRolePay(role), (fame) => (fame ? range : '+0'));
    showRolePay(ui.listItem, rest, role);
  }
}
