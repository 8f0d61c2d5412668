import type { Label } from '#engine/ui/Label';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { open } from '#kit/view/tap';
import type { CmdSilkRoadRankTip } from '#protocol/net';
import { SilkRoadPunchDialogUI } from '#ui/silkRoad/SilkRoadPunchDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';
import { lastWeek } from '../week';

/** Whose caravan earned most in the last week. */
export class SilkRoadPunchDialog extends view(SilkRoadPunchDialogUI) {
  protected override onInitUI(): void {
    const { lblTime, lblName, boxRole, list, btnRank } = this.ui;
    const tips = SilkRoadProxy.re.getLastRankTips();
    lblTime.text = lastWeek();
    lblName.text = tips[0]?.playerName ?? '';
    void boxRole.wear(tips[0]?.clothingRefIds ?? []);
    list.renderHandler = (cell: Record<'lblRank' | 'lblName' | 'lblScore', Label>, index: number) => {
      const { rank, playerName, score }: CmdSilkRoadRankTip = list.array[index];
      cell.lblRank.text = `${rank}`;
      cell.lblName.text = playerName;
      cell.lblScore.text = MathUtil.brief(longToNumber(score));
    };
    list.array = tips;
    btnRank.clickHandler = () => {
      open(btnRank, 'SilkRankDialog');
      this.destroy();
    };
  }
}
