import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { bindTabs } from '#kit/view/bindTabs';
import { pushView } from '#kit/view/tap';
import type { CmdReceptionFeastGuildRankVO, CmdReceptionFeastRankVO } from '#protocol/net';
import { FeastRankUI } from '#ui/feast/FeastRank';
import { FeastPage } from './FeastPage';
import { KINDS, type Kind, kindNames, ownPlace } from './kinds';
import { placesOf } from './names';

/** Rankings of players and guilds by their contribution to the feast. */
export class FeastRank extends view(FeastRankUI, eOpenRefId.Feast, FeastPage) {
  private kind: Kind = 'self';

  protected override begin(): void {
    const { btnReward, tab } = this.ui;
    bindTabs(tab, kindNames, {
      label: (kind) => KINDS[kind].label(),
      select: (kind) => {
        this.kind = kind;
        this.updateUI();
        void KINDS[kind].load();
      },
    });
    btnReward.clickHandler = () => {
      pushView(btnReward, 'FeastRankReward');
      this.destroy();
    };
  }

  protected override updateUI(): void {
    const { lbNote, lbRank, lbScore, list } = this.ui;
    const own = KINDS[this.kind].own();
    const rows: readonly (CmdReceptionFeastRankVO | CmdReceptionFeastGuildRankVO)[] = own?.rankInfos ?? [];
    lbNote.text = KINDS[this.kind].note();
    lbRank.text = ownPlace(own);
    lbScore.text = MathUtil.brief(longToNumber(own?.score));
    list.array = placesOf(rows, (row) => ('guildName' in row ? row.guildName : row.playerName));
  }
}
