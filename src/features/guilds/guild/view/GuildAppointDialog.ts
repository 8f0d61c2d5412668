import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdMemberType } from '#protocol/net';
import { GuildAppointDialogUI } from '#ui/guild/GuildAppointDialog';
import { GuildProxy } from '../GuildProxy';
import { guildJobName, type Member } from '../GuildRoles';
import { mayAppoint } from '../GuildRules';
import { GuildUtil } from '../GuildUtil';
import type { GuildAppointItem } from './item/GuildAppointItem';
import { personRow } from './personRow';

const { VICE_PRESIDENT, ELITE, MEMBER } = CmdMemberType;

/** Gives a guild member another job, or expels the member. */
export class GuildAppointDialog extends view(GuildAppointDialogUI, eOpenRefId.guild)<readonly [member: Member]> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildNominate]: () => this.destroy(),
      // Sent when another officer changes a job, or when a member leaves.
      [CmdCode.GuildMemberTypeBc]: ({ targetId }) => this.onMemberChange(targetId),
      [CmdCode.GuildExitBc]: ({ playerId }) => this.onMemberChange(playerId),
    };
  }

  /** Closes the dialog if the shown member has changed. Otherwise, updates the number of members with each job. */
  private onMemberChange(playerId: number): void {
    if (playerId === this.args[0].getPlayerId()) this.destroy();
    else this.updateUI();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const [member] = this.args;
    if (member.info) ui.person.show({ ...personRow(member.info), title: member.getJob() });
    this.offer(ui.viewAppointViceChairman, VICE_PRESIDENT, 'crown');
    this.offer(ui.viewAppointGuildElite, ELITE, 'star');
    this.offer(ui.viewAppointGuildMember, MEMBER, 'partner');
    ui.viewExitGuild.show(Language.p451, 'carriage', false, () => this.expel());
  }

  private offer(option: GuildAppointItem, job: CmdMemberType, icon: string): void {
    const [member] = this.args;
    const { taken, all } = GuildUtil.getPlaces(job);
    option.show(`${guildJobName(job)} (${taken}/${all})`, icon, member.type === job, () => {
      if (member.type === job) return;
      if (!mayAppoint(GuildProxy.re.powerType, member.type, job)) UIHelper.showTips(Language.p461);
      else if (GuildUtil.isCanAppoint(member.type, job)) {
        void submit(option, () => GuildProxy.re.sendGuildNominateReqMsg(member.getPlayerId(), job));
      }
    });
  }

  private expel(): void {
    const { viewExitGuild } = this.ui;
    UIHelper.showConfirmView(`${Language.p468}？`, () => {
      void submit(viewExitGuild, () => GuildProxy.re.sendGuildKickMemberReqMsg(this.args[0].getPlayerId()));
      this.destroy();
    });
  }
}
