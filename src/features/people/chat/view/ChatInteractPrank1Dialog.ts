import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { ChatInteractPrank1DialogUI } from '#ui/chat/ChatInteractPrank1Dialog';
import { ChatUtils } from '../ChatUtils';
import { checkPranksLeft, ePrank, type TargetPlayer } from '../pranks';

/** Lets the player choose a silly title for another player, as a prank. */
export class ChatInteractPrank1Dialog extends view(ChatInteractPrank1DialogUI)<TargetPlayer> {
  protected override onInitUI(): void {
    const { list, btnSure } = this.ui;
    list.array = InteractionOptionRefMgr.it.getInteractionOptionRefs(ePrank.title);
    btnSure.clickHandler = () => {
      const { playerId } = this.args;
      const option = list.selectedItem;
      if (!option) gameHooks.showTips(Language.p932);
      else if (checkPranksLeft(ePrank.title)) void submit(btnSure, () => ChatUtils.prank(playerId, option.optionId));
      this.destroy();
    };
  }
}
