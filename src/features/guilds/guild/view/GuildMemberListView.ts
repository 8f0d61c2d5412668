/*
 * Shows the guild's members in a list and lets officers recruit more. `byTabChanged` requests the
 * member list, and the messages named in `listens` run `updateUI`, which rebuilds the rows from
 * what `GuildProxy` holds, so the view keeps no copy of its own. The `obstacle` getter links
 * drawing and tapping: `updateUI` grays the recruit button by it, and `recruit` evaluates it again
 * at the tap before asking for the cost.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { getConstantRefValue } from '#data/ref/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import type { ListedPlayer } from '#kit/cell/PersonRow';
import { UIHelper } from '#kit/UIHelper';
import { confirmCost } from '#kit/view/ask';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdGuildMemberVO } from '#protocol/net';
import { GuildMemberListViewUI } from '#ui/guild/GuildMemberListView';
import { GuildMainShowVO } from '../GuildMainShowVO';
import { GuildProxy } from '../GuildProxy';
import { isOfficer, jobAuthority, mayManageMember } from '../GuildRules';
import { GuildUtil } from '../GuildUtil';
import { memberRow } from './personRow';

/**
 * Converted to a plain number so that the sort in `updateUI` can subtract one value from another.
 */
const strength = ({ baseInfo }: CmdGuildMemberVO): number => longToNumber(baseInfo?.power);

/** Tab with the guild's members, sorted by job, then by power. */
export class GuildMemberListView extends view(GuildMemberListViewUI, eOpenRefId.guild, BaseTabMediator) {
  protected override listens(): EventHandlers {
    const { GuildMemberList, GuildChangeBaseInfo, GuildNominate, GuildKickMember, GuildRecruit } = CmdCode;
    return onAny(
      [
        CmdCode.GuildInfo,
        GuildMemberList,
        GuildChangeBaseInfo,
        GuildNominate,
        GuildKickMember,
        GuildRecruit,
        CmdCode.GuildExitBc,
        NotifyName.CmdGuildMemberTypeBC,
      ],
      this.updateUI,
    );
  }

  override byTabChanged(): void {
    void GuildProxy.re.sendGuildMemberListReqMsg();
  }

  protected override onInitUI(): void {
    this.ui.btnRecruit.clickHandler = () => void this.recruit();
  }

  protected override updateUI(): void {
    const { re } = GuildProxy;
    // Sorts a copy, because `sort` works in place and would reorder the proxy's own array. Both
    // keys descend, and power counts only if the authorities are equal, since `||` moves on when
    // the first difference is 0. A member with authority 3 and power 10 thus comes before one with
    // authority 1 and power 900.
    const members = [...re.guildMemberListData].sort(
      (a, b) => jobAuthority(b.type) - jobAuthority(a.type) || strength(b) - strength(a),
    );
    this.ui.listMember.array = members.map((member) => this.rowOf(member));
    // Gray instead of disabled, so that a tap can show why the player can't recruit members.
    this.ui.btnRecruit.gray = this.obstacle !== '';
  }

  private rowOf(row: CmdGuildMemberVO): ListedPlayer {
    const { baseInfo, type, guildContribution } = row;
    const member = GuildUtil.createMember(type, baseInfo, guildContribution);
    const appoint = {
      label: Language.guildWords.appoint,
      tap: () => pushView(this.ui, 'GuildAppointDialog', [member]),
    };
    // Whether the button appears depends on both jobs, the player's own and that of the member in
    // the row.
    return { ...memberRow(row), buttons: mayManageMember(GuildProxy.re.powerType, type) ? [appoint] : [] };
  }

  /** Reason why the player can't recruit members now; empty if there is none. */
  private get obstacle(): string {
    const guild = GuildMainShowVO.now();
    // The missing guild is ruled out first, so that the checks below can call its methods. Only
    // the first reason that applies is returned.
    if (!isOfficer(GuildProxy.re.powerType) || !guild) return Language.p461;
    if (guild.isMemberFull()) return Language.z17;
    return guild.hasRecruitCount() ? '' : Language.z18;
  }

  private async recruit(): Promise<void> {
    const guild = GuildMainShowVO.now();
    // `obstacle` already covers a missing guild, but testing `guild` here too narrows its type for
    // the code below.
    if (this.obstacle || !guild) {
      UIHelper.showTips(this.obstacle);
      return;
    }
    const cost = ItemUtils.design2itemList(getConstantRefValue('GUILD_RECRUIT_COST'));
    const question = `${Language.z21}(${guild.getRecruitCount()}/${guild.getRecruitLimitCount()})`;
    // Declining ends the method here, before the tip is shown and the request is sent.
    if (!(await confirmCost(cost, question))) return;
    UIHelper.showTips(Language.z22);
    await submit(this.ui.btnRecruit, () => GuildProxy.re.sendGuildRecruit());
  }
}
