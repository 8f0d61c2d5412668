import { ItemUtils } from '#data/item/ItemUtils';
import { clock } from '#engine/Clock';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import type { CmdItemVO } from '#protocol/net';
import { BuildingStarTangquanShowDialogUI } from '#ui/buildingStar/BuildingStarTangquanShowDialog';
import { BuildingStarRestTypeRefMgr } from '../BuildingStarRefs';
import { restEffectSign } from '../BuildingStarRules';
import { showRestingPlayers } from './showRestingPlayers';

const STEP_MS = 30;
const FULL = 100;

/** Shows the resting player for three seconds, then a tip with the change of mood, enthusiasm or fatigue. */
export class BuildingStarTangquanShowDialog extends view(BuildingStarTangquanShowDialogUI, eOpenRefId.BuildingStar)<
  readonly [refId: number, reward: readonly CmdItemVO[]]
> {
  private percent = 0;

  protected override onInitUI(): void {
    const { ui } = this;
    const rest = BuildingStarRestTypeRefMgr.it.getBuildingStarRef(this.args[0]);
    if (rest) {
      ui.imgBg.skin = PathUtil.getBuildingStar(rest.imgBGEffect);
      ui.labCount.text = rest.countBGEffect;
    }
    showRestingPlayers(ui);
    clock.loop(STEP_MS, this, this.step);
    this.step();
  }

  private step(): void {
    const { bar, lblNum } = this.ui;
    this.percent++;
    bar.value = this.percent / FULL;
    lblNum.text = `${this.percent}%`;
    if (this.percent >= FULL) this.destroy();
  }

  protected override onClose(): void {
    clock.clearAll(this);
    const [gain] = ItemUtils.server2itemList(this.args[1]);
    if (gain) UIHelper.showTipsItemRewards([gain], restEffectSign(gain.itemRefId));
  }
}
