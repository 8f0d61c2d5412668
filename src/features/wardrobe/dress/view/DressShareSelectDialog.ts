import { GlobalData } from '#data/player/GlobalData';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ChatChannel } from '#protocol/net';
import { DressShareSelectDialogUI } from '#ui/dress/DressShareSelectDialog';
import { DressProxy } from '../DressProxy';
import { dressHooks } from '../hooks';

/** Shares the player's outfit with all players, the guild or a friend. A countdown then blocks sharing. */
export class DressShareSelectDialog extends view(DressShareSelectDialogUI) {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.ClothingShare, NotifyName.FRIEND_OPERATE], this.updateUI);
  }

  protected override onInitUI(): void {
    const { btnWorld, btnGuild } = this.ui;
    btnWorld.clickHandler = () => {
      if (!OpenMgr.checkTipsOpen(eOpenRefId.chat)) return;
      void submit(btnWorld, () => DressProxy.re.requestClothingShare(ChatChannel.World));
    };
    btnGuild.clickHandler = () => {
      if (btnGuild.gray) UIHelper.showTips(Language.p1006);
      else void submit(btnGuild, () => DressProxy.re.requestClothingShare(ChatChannel.Guild));
    };
  }

  protected override updateUI(): void {
    const { btnWorld, btnGuild, boxTime1, boxTime2, listFriend } = this.ui;
    btnWorld.gray = !OpenMgr.checkOpenId(eOpenRefId.chat);
    btnGuild.gray = GlobalData.player.guildId <= 0;
    boxTime1.standFor(btnWorld);
    // Hide the share countdown for players without a guild: the guild button explains why they can't share.
    boxTime2.visible = false;
    if (!btnGuild.gray) boxTime2.standFor(btnGuild);
    listFriend.array = dressHooks.friends();
  }
}
