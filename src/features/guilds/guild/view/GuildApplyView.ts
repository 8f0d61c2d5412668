import type { Node } from '#engine/Node';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import type { RowButton } from '#kit/cell/PersonRow';
import { submit, submitThenPause } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdApplyAction } from '#protocol/net';
import { GuildApplyViewUI } from '#ui/guild/GuildApplyView';
import { GuildConst } from '../GuildConst';
import { GuildProxy } from '../GuildProxy';
import { personRow } from './personRow';

const { ALLOW, REJECT, REJECT_ALL } = CmdApplyAction;

/** Tab in which officers admit or reject applicants. */
export class GuildApplyView extends view(GuildApplyViewUI, eOpenRefId.guild, BaseTabMediator) {
  protected override listens(): EventHandlers {
    return {
      ...onAny([CmdCode.GuildApplyList, CmdCode.GuildProcessApply], this.updateUI),
      [CmdCode.GuildChangeBaseInfo]: () => this.ui.checkFree.refresh(),
    };
  }

  override byTabChanged(): void {
    void GuildProxy.re.sendGuildApplyListReqMsg();
  }

  protected override onInitUI(): void {
    const { checkFree, btnRefuse } = this.ui;
    const { re } = GuildProxy;
    // Checkbox for admitting applicants automatically. It changes only after the server's response.
    checkFree.bind({
      get: () => re.guildInfoData?.baseInfo?.autoApply ?? false,
      set: (on) =>
        void submit(checkFree, () =>
          re.sendGuildChangeBaseInfoReqMsg(GuildConst.GUILD_INFO_CHANGE_TYPE_AUTO_APPLY, `${on}`),
        ),
    });
    btnRefuse.clickHandler = () => this.decide(btnRefuse, REJECT_ALL);
  }

  protected override updateUI(): void {
    const { applyListData } = GuildProxy.re;
    const words = Language.guildWords;
    this.ui.lbCount.text = applyListData.length;
    this.ui.checkFree.refresh();
    this.ui.listApply.array = applyListData.map((player) => {
      const button = (label: string, action: CmdApplyAction): RowButton => ({
        label,
        tap: (control) => this.decide(control, action, player.playerId),
      });
      return { ...personRow(player), buttons: [button(words.allow, ALLOW), button(words.refuse, REJECT)] };
    });
  }

  private decide(control: Node, action: CmdApplyAction, player?: number): void {
    void submitThenPause(control, () => GuildProxy.re.sendGuildProcessApplyReqMsg(action, player));
  }
}
