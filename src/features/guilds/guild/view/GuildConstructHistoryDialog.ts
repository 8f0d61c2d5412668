import { GlobalData } from '#data/player/GlobalData';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { view } from '#framework/view/view';
import type { ListedPlayer } from '#kit/cell/PersonRow';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildConstructHistoryVO } from '#protocol/net';
import { GuildConstructHistoryDialogUI } from '#ui/guild/GuildConstructHistoryDialog';
import { buildersToday } from '../building';
import { GuildConst } from '../GuildConst';
import { GuildProxy } from '../GuildProxy';
import { guildJobName } from '../GuildRoles';
import { isOfficer } from '../GuildRules';
import { GuildUtil } from '../GuildUtil';

/** Construction work of each member, with buttons to remind those who haven't done any today. */
export class GuildConstructHistoryDialog extends view(GuildConstructHistoryDialogUI) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.GuildConstructHistory, CmdCode.GuildConstructTips], ({ history }) => this.show(history)),
      // The client requests `GuildInfo` at midnight, when today's contributions are reset: refresh the list.
      [CmdCode.GuildInfo]: this.requestHistory,
    };
  }

  protected override onInitUI(): void {
    const { btnTipAll } = this.ui;
    btnTipAll.visible = isOfficer(GuildProxy.re.powerType);
    btnTipAll.clickHandler = () => this.remind(0);
    this.requestHistory();
  }

  private requestHistory(): void {
    void GuildProxy.re.sendGuildConstructHistory(GlobalData.player.guildId);
  }

  private show(history: readonly CmdGuildConstructHistoryVO[]): void {
    const { ui } = this;
    const { count, most } = buildersToday();
    ui.lbProgress.text = count;
    ui.lbTotal.text = `/${most}`;
    ui.btnTipAll.disabled = !history.some((one) => GuildUtil.canRemind(constructionReminderState(one)));
    const rows = [...history].sort((a, b) => a.type - b.type || b.daily - a.daily);
    ui.list.array = rows.map((row) => this.rowOf(row));
  }

  private rowOf(row: CmdGuildConstructHistoryVO): ListedPlayer {
    const { playerId, name, playerPersonality: personality, type, daily, sevenDays } = row;
    const words = Language.guildWords;
    const isDue = GuildUtil.canRemind({ ...constructionReminderState(row), reminders: 0 });
    const gray = row.constructTips >= GuildConst.GUILD_TIPS_COUNT;
    const tap = (): void => {
      if (gray) UIHelper.showTips(Language.y120);
      else this.remind(playerId);
    };
    return {
      playerId,
      name,
      personality,
      title: guildJobName(type),
      presence: GuildUtil.onlineLabel(row),
      state: `${words.today} ${MathUtil.brief(daily)}  ${words.week} ${MathUtil.brief(sevenDays)}`,
      buttons: isDue ? [{ label: words.remind, gray, tap }] : [],
    };
  }

  private remind(playerId: number): void {
    UIHelper.showTips(Language.y149);
    void submit(this.ui.btnTipAll, () => GuildProxy.re.sendGuildConstructTips(playerId, GlobalData.player.guildId));
  }
}

const constructionReminderState = ({ playerId, daily, constructTips }: CmdGuildConstructHistoryVO) => ({
  playerId,
  isDone: daily > 0,
  reminders: constructTips,
});
