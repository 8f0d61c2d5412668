import { view } from '#framework/view/view';
import { FarmOtherViewUI } from '#ui/farm/FarmOtherView';
import { FarmProxy } from '../FarmProxy';

/** Background pictures of a farm. The player's id decides which one is shown, so that farms look different. */
const GROUND_SKINS = ['ui/farm/land_1.png', 'ui/farm/land_2.png'] as const;

/** Read-only view of another player's farm. The argument is the player's id. */
export class FarmOtherView extends view(FarmOtherViewUI)<number> {
  protected override updateUI(): void {
    this.ui.imgGround.skin = GROUND_SKINS[this.args % GROUND_SKINS.length]!;
    void this.loadFarm(this.args);
  }

  /** Loads and shows a farm. Ignores the response if the view was closed or shows another player's farm by then. */
  private async loadFarm(playerId: number): Promise<void> {
    const lands = await FarmProxy.re.cmdFarmInfoReqMsg(playerId);
    if (!this.ui.destroyed && this.args === playerId) this.ui.field.show(lands, true);
  }
}
