import { view } from '#framework/view/view';
import { FarmOtherViewUI } from '#ui/farm/FarmOtherView';
import { FarmProxy } from '../FarmProxy';

/** No two neighbours' farms look alike. */
const LANDS = ['ui/farm/land_1.png', 'ui/farm/land_2.png'] as const;

/** Somebody else's farm, to look at. */
export class FarmOtherView extends view(FarmOtherViewUI)<number> {
  protected override updateUI(): void {
    this.ui.imgGround.skin = LANDS[this.args % LANDS.length]!;
    void this.visit(this.args);
  }

  /** Who is visited next may be quicker to answer. */
  private async visit(playerId: number): Promise<void> {
    const lands = await FarmProxy.re.cmdFarmInfoReqMsg(playerId);
    if (!this.ui.destroyed && this.args === playerId) this.ui.field.show(lands, true);
  }
}
