import { GlobalData } from '#data/player/GlobalData';
import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import type { PointerEvent } from '#engine/Stage';
import { IndustryProxy } from '#features/business/building/IndustryProxy';
import { SpokesmanProxy } from '#features/contests/spokesman/SpokesmanProxy';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { openShopForFlower } from '#features/people/friend/openShopForFlower';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ChatInteractDialogUI } from '#ui/chat/ChatInteractDialog';
import { ChatUtils } from '../ChatUtils';
import { checkPranksLeft, ePrank, PRANK_OPTION_IDS, type TargetPlayer } from '../pranks';

/** Actions on another player, such as pranks, flowers, gifts and investment invitations. */
export class ChatInteractDialog extends view(ChatInteractDialogUI)<TargetPlayer> {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.PlayerPrankBc]: ({ prank }) => {
        if (prank?.targetId === GlobalData.player.playerId) this.ui.list.refresh();
      },
      [CmdCode.BuildingFlowerSend]: this.showFlowersLeft,
      // A new day may have begun: refresh how many pranks and flowers are left.
      [CmdCode.HourRefreshBc]: this.updateUI,
      [CmdCode.SpokesmanInfo]: this.showServerActions,
    };
  }

  protected override onInitUI(): void {
    const { list, btnFlower, btnGift, btnCooperate } = this.ui;
    list.tapHandler = (prank, cell) => this.prank(cell, prank);
    btnFlower.clickHandler = () => {
      const { playerId, name } = this.args;
      if (FriendProxy.re.getFriendInfo(playerId)) pushView(btnFlower, 'ItemFlowerUseDialog', [playerId, name]);
      else gameHooks.showTips(Language.xf87);
    };
    btnGift.clickHandler = () => {
      const { playerId, name, serverId = 0 } = this.args;
      void openShopForFlower(btnGift, playerId, serverId, name);
    };
    btnCooperate.clickHandler = () => {
      const friend = FriendProxy.re.getFriendInfo(this.args.playerId);
      if (!friend) gameHooks.showTips(Language.w84);
      else {
        const { playerId, nickname, personality } = friend;
        pushView(btnCooperate, 'InviteDialog', { playerId, nickname, playerPersonality: [...personality] });
      }
    };
  }

  protected override updateUI(): void {
    this.ui.labName.text = StringUtil.format(Language.whatToDo, this.args.name);
    this.ui.list.array = InteractionOptionRefMgr.it.getAllInteractionRef().map(({ refId }) => refId);
    this.showFlowersLeft();
    this.showServerActions();
  }

  /**
   * Shows the buttons for investment invitations and penalties if the other player is on the same server. Only the
   * spokesman (winner of the wealth ranking) can impose penalties.
   */
  private showServerActions(): void {
    const { powers, btnCooperate } = this.ui;
    const isNear = FriendProxy.re.isSameServer(this.args.serverId);
    btnCooperate.visible = isNear;
    powers.visible = SpokesmanProxy.re.isSpokesman && isNear;
    powers.show(this.args);
  }

  private showFlowersLeft(): void {
    const left = Math.max(0, IndustryProxy.re.getFlowerInfoVO().getFreeTimer);
    this.ui.labGift.text = StringUtil.format(Language.shopFlowersLeft, left);
  }

  private prank(control: PointerEvent['currentTarget'], deed: ePrank): void {
    if (!checkPranksLeft(deed)) return;
    const { args } = this;
    if (deed === ePrank.head) pushView(control, 'ChatInteractPrank2Dialog', args);
    else if (deed === ePrank.title) pushView(control, 'ChatInteractPrank1Dialog', args);
    else if (PRANK_OPTION_IDS[deed]) void submit(control, () => ChatUtils.prank(args.playerId, PRANK_OPTION_IDS[deed]));
    else return;
    this.destroy();
  }
}
