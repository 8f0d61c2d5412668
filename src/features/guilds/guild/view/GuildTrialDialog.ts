/*
 * Shows the guild's boss damage ranking on one tab and the rewards on the other, and lets
 * reminders be sent. `askRanks` requests the ranking, and the `RankInfo` message then runs
 * `updateUI`, which reads the rows from `RankProxy`. The rewards are filled in once, by
 * `onInitUI`, while the ranking is requested again on a return to its tab, on `GuildBossTips` and
 * when the week's countdown ends.
 */
import { GlobalData } from '#data/player/GlobalData';
import { RankProxy } from '#features/contests/rank/RankProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { ownRankLabel, parseRankPrize, showRankRewards } from '#kit/view/bindRankPage';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdRankType } from '#protocol/net';
import { GuildTrialDialogUI } from '#ui/guild/GuildTrialDialog';
import { GuildProxy } from '../GuildProxy';
import { GuildBossRankRewardRefMgr } from '../GuildRefs';
import { isOfficer } from '../GuildRules';
import { GuildUtil } from '../GuildUtil';
import { endOfWeek } from '../trial';
import { bossReminderState, type GuildTrialDamageRankItem } from './item/GuildTrialDamageRankItem';

const { guildBossDamage } = CmdRankType;

/** Weekly damage ranking of the guild's members, and the rewards for its ranks. */
export class GuildTrialDialog extends view(GuildTrialDialogUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.RankInfo]: this.updateUI,
      [CmdCode.GuildBossTips]: this.askRanks,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    // The row is looked up again at the tap, so the reminder goes to the player that the list
    // holds at this index by then.
    ui.listRank.renderHandler = (cell: GuildTrialDamageRankItem, index: number) =>
      cell.show(ui.listRank.getItem(index), () => this.remind(ui.listRank.getItem(index).getPlayerId()));
    // Sends 0 where the buttons in the rows send the id of one member.
    ui.lbTips.clickHandler = () => this.remind(0);
    // Selected before the handler is attached, so that this first selection can't run it and
    // request the ranking a second time.
    ui.tab.selectedIndex = 0;
    ui.tab.selectHandler = () => {
      this.updateUI();
      // Refresh the ranking: other members may have attacked the boss while the rewards were shown.
      if (ui.tab.selectedIndex === 0) this.askRanks();
    };
    this.showRewards();
    this.askRanks();
  }

  private askRanks(): void {
    void RankProxy.re.sendRankInfo(guildBossDamage);
  }

  protected override updateUI(): void {
    const { ui } = this;
    // An index below 0, meaning that no tab is selected, also counts as the ranking tab.
    const isBoard = ui.tab.selectedIndex <= 0;
    const rows = RankProxy.re.rankList(guildBossDamage);
    const own = RankProxy.re.myRankVO(guildBossDamage);
    // A player without an entry in the ranking gets rank -1 here and damage 0 below.
    const rank = own?.getRank() ?? -1;
    ui.listRank.visible = isBoard;
    ui.listReward.visible = !isBoard;
    // Each update sets the countdown anew. When it runs out, the ranking is requested, and the
    // reply leads back here, where `endOfWeek` gives the next end.
    ui.timeLine.until(endOfWeek(), () => this.askRanks());
    ui.imgNone.visible = isBoard && rows.length === 0;
    ui.boxContent.visible = rows.length > 0;
    ui.listRank.array = rows;
    ui.lbRank.text = ownRankLabel(rank, Language.p185);
    ui.lbDamage.text = MathUtil.brief(own?.getValue() ?? 0);
    ui.lbTips.visible = isBoard && isOfficer(GuildProxy.re.powerType);
    // Usable as soon as one member in the ranking can be reminded. With an empty ranking `some`
    // gives false, so the label is disabled.
    ui.lbTips.disabled = !rows.some((row) => GuildUtil.canRemind(bossReminderState(row)));
  }

  /** Lists the rewards without claim buttons, because they are sent by in-game mail. */
  private showRewards(): void {
    // The table holds rows for several guild levels. Only those that match the guild's level
    // exactly are shown: at level 3, a row for level 2 is left out.
    const rows = GuildBossRankRewardRefMgr.it.getGuildBossRankRewardRefList();
    showRankRewards(this.ui.listReward, {
      bands: rows.filter(({ guildLevel }) => guildLevel === GuildProxy.re.level).map(parseRankPrize),
    });
  }

  private remind(playerId: number): void {
    UIHelper.showTips(Language.y149);
    void submit(this.ui.lbTips, () => GuildProxy.re.sendGuildBossTips(playerId, GlobalData.player.guildId));
  }
}
