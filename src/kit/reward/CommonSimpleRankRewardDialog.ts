import { CommonSimpleRankRewardDialogUI } from '#ui/common/CommonSimpleRankRewardDialog';
import { FilledDialog } from '../dialog/FilledDialog';
import { fitHeight } from '../list/fitList';
import type { RankReward } from './CommonSimpleRankRewardItem';

const MOST_HEIGHT = 640;

/** What each place of a contest brings. */
export class CommonSimpleRankRewardDialog extends FilledDialog<
  CommonSimpleRankRewardDialogUI,
  readonly [title: string | null | undefined, rows: readonly RankReward[]]
> {
  static override readonly NAME: string = 'CommonSimpleRankRewardDialog';

  protected readonly layout = CommonSimpleRankRewardDialogUI;

  protected updateUI(): void {
    const [title, rows] = this.args;
    if (title) this.ui.lbTitle.text = title;
    this.ui.list.array = rows;
    fitHeight(this.ui.list, MOST_HEIGHT);
  }
}
