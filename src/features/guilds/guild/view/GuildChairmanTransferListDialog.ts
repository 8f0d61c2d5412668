import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import type { ListedPlayer } from '#kit/cell/PersonRow';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { type CmdGuildMemberVO, CmdMemberType } from '#protocol/net';
import { GuildChairmanTransferListDialogUI } from '#ui/guild/GuildChairmanTransferListDialog';
import { GuildConst } from '../GuildConst';
import { GuildProxy } from '../GuildProxy';
import { memberRow } from './personRow';

/** Lets the president hand over the guild to a vice president. */
export class GuildChairmanTransferListDialog extends view(GuildChairmanTransferListDialogUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildNominate]: () => this.destroy(),
      // Refresh the list: a vice president may have left, or have another job now.
      ...onAny([CmdCode.GuildMemberList, CmdCode.GuildMemberTypeBc, CmdCode.GuildExitBc], this.updateUI),
    };
  }

  protected override onInitUI(): void {
    void GuildProxy.re.sendGuildMemberListReqMsg();
  }

  protected override updateUI(): void {
    const deputies = GuildProxy.re.getChairmanTransferList();
    this.ui.list.array = deputies.map((deputy) => this.rowOf(deputy));
  }

  private rowOf(deputy: CmdGuildMemberVO): ListedPlayer {
    const { playerId } = deputy.baseInfo!;
    const give = () =>
      submit(this.ui.list, () => GuildProxy.re.sendGuildNominateReqMsg(playerId, CmdMemberType.PRESIDENT));
    const tap = (): void =>
      UIHelper.showCommonConfirmViewWithTimer(Language.p444, () => void give(), GuildConst.GUILD_HOLD_ON_TIME);
    return { ...memberRow(deputy), buttons: [{ label: Language.guildWords.transfer, tap }] };
  }
}
