import { EFnId } from '#framework/enums/EFnId';
import { type Listens, on } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { DyRankActivityView2UI } from '#ui/dynamicActivity/dyRankActivity/DyRankActivityView2';
import { RankProxy } from '../../rank/RankProxy';
import { DyRankActivityProxy } from '../DyRankActivityProxy';

/** The contests that run, or still pay. */
export class DyRankActivityView2 extends view(DyRankActivityView2UI, EFnId.dyRankActivity) {
  protected override listens(): Listens {
    return on([CmdCode.RankInfo, CmdCode.DynamicRankActivityReward, 'ACTIVITY_REMOVE'], this.show);
  }

  protected override updateUI(): void {
    this.show();
    // With her own place, which a list of leaders doesn't have.
    for (const { rankType } of DyRankActivityProxy.re.getActivitySorted())
      if (rankType) void RankProxy.re.sendRankInfo(rankType);
  }

  private show(): void {
    const { list, boxNone } = this.ui.contests;
    list.array = DyRankActivityProxy.re.getActivitySorted();
    boxNone.visible = list.length === 0;
  }
}
