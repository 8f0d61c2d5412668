import { view } from '#framework/view/view';
import { CommonSimpleRankRewardDialogUI } from '#ui/common/CommonSimpleRankRewardDialog';
import { fitHeight } from '../list/fitList';
import type { RankReward } from './CommonSimpleRankRewardItem';

const MOST_HEIGHT = 640;

/** What each place of a contest brings. */
export class CommonSimpleRankRewardDialog extends view(CommonSimpleRankRewardDialogUI)<
  readonly [title: string | null | undefined, rows: readonly RankReward[]]
> {
  protected override updateUI(): void {
    const [title, rows] = this.args;
    if (title) this.ui.lbTitle.text = title;
    this.ui.list.array = rows;
    fitHeight(this.ui.list, MOST_HEIGHT);
  }
}
