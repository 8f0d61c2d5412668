import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { CommonRankVO } from '#features/contests/rank/CommonRankVO';
import { loadAndPollRanking } from '#features/contests/rank/view/pollRanking';
import { createOwnEntry, rankEntryOf } from '#features/contests/rank/view/ranked';
import type { CyclicityType } from '#framework/enums/activities';
import type { EventHandlers } from '#framework/facade/EventMap';
import { longToNumber } from '#framework/util/longToNumber';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { CyclicityRankDialogUI } from '#ui/fair/CyclicityRankDialog';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';

/** Ranking of players by lottery draws at the fair. `kind` is always `summon`: the fair has no other ranking. */
export class CyclicityRankDialog extends view(CyclicityRankDialogUI)<readonly [kind: CyclicityType]> {
  protected override listens(): EventHandlers {
    return { [CmdCode.CyclicityActivityRank]: this.show };
  }

  protected override onInitUI(): void {
    if (!bindActivity(this, CmdEnumActivityType.CyclicityActivity)) return;
    loadAndPollRanking(this.ui, () => void CyclicityActivityProxy.re.sendCyclicityActivityRank(this.args[0]));
  }

  private show(): void {
    const { list, own } = this.ui;
    const { myRank, rankInfos = [] } = CyclicityActivityProxy.re.info ?? {};
    list.array = rankInfos.map((row, index) => rankEntryOf(new CommonRankVO(row, this.args[0], index + 1)));
    own.show(createOwnEntry(myRank?.myRank ?? 0, longToNumber(myRank?.myScore)));
  }
}
