import { lastWeek } from '#framework/time/week';
import { view } from '#framework/view/view';
import { showLeaders } from '#kit/view/showLeaders';
import { pushView } from '#kit/view/tap';
import { SilkRoadPunchDialogUI } from '#ui/silkRoad/SilkRoadPunchDialog';
import { SilkRoadProxy } from '../SilkRoadProxy';

/** Popup that shows once a week which players' caravans made the highest trade profit last week. */
export class SilkRoadPunchDialog extends view(SilkRoadPunchDialogUI) {
  protected override onInitUI(): void {
    const { lblTime, lblName, boxRole, list, btnRank } = this.ui;
    const tips = SilkRoadProxy.re.getLastRankTips();
    lblTime.text = lastWeek();
    lblName.text = tips[0]?.playerName ?? '';
    void boxRole.wear(tips[0]?.clothingRefIds ?? []);
    showLeaders(
      list,
      tips.map(({ rank, playerName: name, score }) => ({ rank, name, score })),
    );
    btnRank.clickHandler = () => {
      pushView(btnRank, 'SilkRankDialog');
      this.destroy();
    };
  }
}
