import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import type { RankRewards } from '#kit/cell/BandRow';
import { BossRankDialogUI } from '#ui/feast/BossRankDialog';
import { FeastProxy } from '../FeastProxy';
import { FeastPage } from './FeastPage';
import { feastRankRows } from './names';

/** Ranking of the players who fought a boss, and the rewards by rank. */
export class BossRankDialog extends view(BossRankDialogUI, eOpenRefId.Feast, FeastPage) {
  protected override begin(): void {
    this.ui.tab.selectHandler = () => this.updateUI();
    this.ui.tab.selectedIndex = 0;
  }

  protected override updateUI(): void {
    const { boxNone, lbRank, lbScore, listOwn, listRank, listReward, tab } = this.ui;
    const { re } = FeastProxy;
    const { rank = 0, score = 0, scores = [] } = re.getBoss() ?? {};
    const monster = re.getCurBossRefByTime()?.monsterRefId ?? 0;
    const prizeOf = (place: number) => ItemUtils.design2itemList(re.getBossRankRef(monster, place)?.reward);
    const isBoard = tab.selectedIndex === 0;
    listRank.visible = isBoard;
    listReward.visible = !isBoard;
    boxNone.visible = isBoard && scores.length === 0;
    listRank.array = feastRankRows(
      scores,
      ({ playerName }) => playerName,
      (row) => ({ rewards: prizeOf(row.rank) }),
    );
    listReward.array = re
      .getBossRankRefs(monster)
      .map(({ name, reward }): RankRewards => ({ places: name, rewards: ItemUtils.design2itemList(reward) }));
    lbRank.text = `${Language.p183}:${rank > 0 ? rank : Language.p174}`;
    lbScore.text = MathUtil.brief(longToNumber(score));
    listOwn.array = prizeOf(rank);
  }
}
