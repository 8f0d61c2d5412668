/*
 * Requests the shops of the player in `args` and fills in the dialog when the response arrives.
 * Until then, `updateUI` changes nothing on display.
 */
import { PlayerIdentityRefMgr } from '#data/ref/tables/PlayerRefs';
import { ManagerLevelRefMgr } from '#features/business/building/BuildingRefs';
import { formatIncome } from '#features/business/building/view/parts';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { FriendMakeMoneyDialogUI } from '#ui/friend/FriendMakeMoneyDialog';
import { FriendProxy, type OtherPlayerShops } from '../FriendProxy';

/** Income of another player's shops. */
export class FriendMakeMoneyDialog extends view(FriendMakeMoneyDialogUI)<
  readonly [playerId: number, serverId?: number]
> {
  protected override updateUI(): void {
    const { args } = this;
    void FriendProxy.re.sendOtherBuildInfo(...args).then((shops) => {
      // Drops a late response if the dialog has received other arguments or is destroyed. The
      // arguments are compared by reference, not by their values.
      if (this.args === args && !this.ui.destroyed) this.show(shops);
    });
  }

  private show(shops: OtherPlayerShops): void {
    const { ui } = this;
    // A level without a table row counts as 0, which hides the manager's bonus below.
    const manager = ManagerLevelRefMgr.it.getManagerLevelRefById(shops.managerLevel)?.effect ?? 0;
    const identity = PlayerIdentityRefMgr.it.getPlayerIdentityRefById(shops.identityRefId)?.effect ?? 0;
    ui.lbTotal.text = formatIncome(longToNumber(shops.makeMoneySpeed));
    // Effects are stored in hundredths of a percent: 1250 becomes "12.5%".
    ui.lbIdAdd.text = `${identity / 100}%`;
    ui.boxManager.visible = manager > 0;
    ui.lbManagerAdd.text = `${manager / 100}%`;
    ui.listBuilding.array = shops.industry.map((shop) => ({ shops, shop }));
  }
}
