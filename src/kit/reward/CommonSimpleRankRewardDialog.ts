import { view } from '#framework/view/view';
import { CommonSimpleRankRewardDialogUI } from '#ui/kit/reward/CommonSimpleRankRewardDialog';
import type { RankReward } from './CommonSimpleRankRewardItem';

/** Lists the rewards for each rank of a ranking. */
export class CommonSimpleRankRewardDialog extends view(CommonSimpleRankRewardDialogUI)<
  readonly [title: string | null | undefined, rows: readonly RankReward[]]
> {
  protected override updateUI(): void {
    const [title, rows] = this.args;
    if (title) this.ui.lbTitle.text = title;
    this.ui.list.array = rows;
  }
}
