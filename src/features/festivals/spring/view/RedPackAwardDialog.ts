import { serverName } from '#features/contests/rank/serverName';
import { DressHelper } from '#features/wardrobe/dress/DressHelper';
import { view } from '#framework/view/view';
import { RedPackAwardDialogUI } from '#ui/spring/RedPackAwardDialog';
import { SpringProxy } from '../SpringProxy';

/** Shows the winner of the great prize in a red packet rain, in that player's favourite outfit. */
export class RedPackAwardDialog extends view(RedPackAwardDialogUI) {
  protected override onInitUI(): void {
    const { ui } = this;
    const { favorite, playerName = '', serverId = 0 } = SpringProxy.re.msg ?? {};
    DressHelper.putModelWithClothes(ui.boxRole, favorite?.look?.clothingRefId ?? [], null, true);
    ui.lbName.text = playerName;
    ui.lbServer.text = serverName(serverId);
    ui.clickHandler = () => this.destroy();
  }

  protected override onClose(): void {
    SpringProxy.re.msg = null;
  }
}
