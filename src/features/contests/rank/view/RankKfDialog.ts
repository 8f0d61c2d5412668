import type { RankingData } from '#kit/view/bindRankPage';
import { CmdRemoteSystemRankType } from '#protocol/net';
import { RankProxy } from '../RankProxy';
import { RankUtils } from '../RankUtils';
import { RankDialog } from './RankDialog';
import { labelledRankRow, ownLabelledRankRow } from './ranked';

/** Shows the cross-server rankings. */
export class RankKfDialog extends RankDialog {
  static override readonly NAME: string = 'RankKfDialog';

  protected override readonly tabIndex = 1;
  protected override boards = () => RankUtils.getRnkSort().filter(({ refId }) => refId in CmdRemoteSystemRankType);
  protected override own = (kind: number) => RankProxy.re.myKfRankVO(kind);
  protected override worship = (kind: number) => RankProxy.re.sendRemoteSystemRankDailyReward(kind);

  protected override async load(kind: number): Promise<RankingData> {
    await RankProxy.re.sendRemoteSystemRankInfo(kind);
    const rows = RankProxy.re.getKfRankList(kind).map((row) => labelledRankRow(row, true));
    return { rows, own: ownLabelledRankRow(this.own(kind), true) };
  }
}
