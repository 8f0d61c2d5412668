import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import { ArenaSucDialogUI } from '#ui/arena/ArenaSucDialog';
import { ArenaProxy } from '../ArenaProxy';
import { showArenaResult } from './result';

/** Shows the result of a won arena challenge: the rank taken from the opponent, and the rewards. */
export class ArenaSucDialog extends view(ArenaSucDialogUI, eOpenRefId.arena) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { newRank = 0, enemyRank = 0, reward = [] } = ArenaProxy.re.rank ?? {};
    const first = ItemUtils.server2itemList(reward);
    showArenaResult(ui);
    ui.lbRankMun.text = `${enemyRank - newRank}`;
    // The server only sends this reward if the player has reached a gallery for the first time.
    ui.boxRankReward.visible = first.length > 0;
    showRewardGrid(ui.listRankReward, first);
    celebrate(ui, 'great', 'zhandoushengli');
  }
}
