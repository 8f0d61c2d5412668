import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import type { CmdReceptionFeastGuildRankVO, CmdReceptionFeastRankVO } from '#protocol/net';
import { FeastRankUI } from '#ui/feast/FeastRank';
import { FeastPage } from './FeastPage';
import { FEAST_RANKINGS, type FeastRankingKind, feastRankingKinds, ownFeastRankText } from './kinds';
import { feastRankRows } from './names';

/** Rankings of players and guilds by their contribution to the feast. */
export class FeastRank extends view(FeastRankUI, eOpenRefId.Feast, FeastPage) {
  private kind: FeastRankingKind = 'self';

  protected override begin(): void {
    const { btnReward, tab } = this.ui;
    bindTabs(tab, feastRankingKinds, {
      label: (kind) => FEAST_RANKINGS[kind].label(),
      select: (kind) => {
        this.kind = kind;
        this.updateUI();
        void FEAST_RANKINGS[kind].load();
      },
    });
    btnReward.clickHandler = () => {
      pushView(btnReward, 'FeastRankReward');
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { lbNote, lbRank, lbScore, list } = this.ui;
    const own = FEAST_RANKINGS[this.kind].own();
    const rows: readonly (CmdReceptionFeastRankVO | CmdReceptionFeastGuildRankVO)[] = own?.rankInfos ?? [];
    lbNote.text = FEAST_RANKINGS[this.kind].note();
    lbRank.text = ownFeastRankText(own);
    lbScore.text = MathUtil.brief(longToNumber(own?.score));
    list.array = feastRankRows(rows, (row) => ('guildName' in row ? row.guildName : row.playerName));
  }
}
