import { Markup } from '#engine/text/markup';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import type { CmdRankDailyRewardShowInfo } from '#protocol/net';
import { RankWorshipDialogUI } from '#ui/rank/RankWorshipDialog';
import { RankUtils } from '../RankUtils';

type Args = readonly [kind: number, show: CmdRankDailyRewardShowInfo];

/** Reply of a ranking's leader after the player said thanks. */
export class RankWorshipDialog extends view(RankWorshipDialogUI, eOpenRefId.rank)<Args> {
  protected override onInitUI(): void {
    const { ui } = this;
    const [kind, { playerName, look }] = this.args;
    const clothes = look?.clothingRefId ?? [];
    ui.labPlayerName.text = playerName;
    void ui.boxCharacter.wear(clothes);
    this.setFemaleBg(clothes);
    const words = RankUtils.getCountRef(kind)?.count;
    ui.boxHtml.visible = words !== undefined;
    ui.htmlBubble.html = Markup.ours(words ?? '');
    ui.on('click', this, this.destroy);
  }
}
