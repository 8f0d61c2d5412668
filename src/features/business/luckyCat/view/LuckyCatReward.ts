import { view } from '#framework/view/view';
import { LuckyCatRewardUI } from '#ui/luckyCat/LuckyCatReward';
import { LuckyCatProxy } from '../LuckyCatProxy';
import { LuckyCatRefMgr } from '../LuckyCatRefMgr';

/** List of all cat levels and their rewards, scrolled to the current level. */
export class LuckyCatReward extends view(LuckyCatRewardUI)<number> {
  protected override updateUI(): void {
    const { list } = this.ui;
    const { catLevel = 0 } = LuckyCatProxy.re.getLuckyCatVO(this.args) ?? {};
    const rows = LuckyCatRefMgr.it.getCatLevelRefs();
    list.array = rows.map((row) => ({ ...row, isReached: catLevel >= row.level }));
    list.scrollTo(Math.max(0, Math.min(catLevel, rows.length) - 2));
  }
}
