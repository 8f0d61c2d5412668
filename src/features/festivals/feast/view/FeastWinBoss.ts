import { ItemUtils } from '#data/item/ItemUtils';
import { FightProxy } from '#features/story/battle/FightProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { celebrate } from '#kit/reward/celebrate';
import { showRewardGrid } from '#kit/reward/rewardGrid';
import type { CmdItemVO } from '#protocol/net';
import { FeastWinBossUI } from '#ui/feast/FeastWinBoss';

type Won = readonly [rewards: readonly CmdItemVO[], last: readonly CmdItemVO[], score?: number | bigint];

/** Rewards after a fight with a boss or a difficult guest. Also opens after a lost battle. */
export class FeastWinBoss extends view(FeastWinBossUI, eOpenRefId.Feast) {
  protected override updateUI(): void {
    const { boxLast, boxScore, lbScore, listLast, listReward } = this.ui;
    const [rewards = [], last = [], score = 0] = FightProxy.re.customReward as Partial<Won>;
    boxScore.visible = Number(score) > 0;
    lbScore.text = `+${score}`;
    showRewardGrid(listReward, ItemUtils.server2itemList(rewards));
    boxLast.visible = last.length > 0;
    showRewardGrid(listLast, ItemUtils.server2itemList(last));
    celebrate(this.ui, 'great', 'zhandoushengli');
  }
}
