import { InteractionOptionRefMgr } from '#data/ref/tables/PlayerRefs';
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import { ChatInteractPrank2DialogUI } from '#ui/chat/ChatInteractPrank2Dialog';
import { ChatUtils } from '../ChatUtils';
import { checkPranksLeft, ePrank, type TargetPlayer } from '../pranks';

/** Lets the player choose a funny avatar for another player, as a prank. */
export class ChatInteractPrank2Dialog extends view(ChatInteractPrank2DialogUI)<TargetPlayer> {
  protected override onInitUI(): void {
    const { list, viewHead, btnSure } = this.ui;
    list.selectHandler = () => {
      viewHead.dataSource = list.selectedItem!;
    };
    list.array = InteractionOptionRefMgr.it.getInteractionOptionRefs(ePrank.head);
    list.selectedIndex = 0;
    btnSure.clickHandler = () => {
      const { playerId } = this.args;
      const option = list.selectedItem;
      if (option && checkPranksLeft(ePrank.head))
        void submit(btnSure, () => ChatUtils.prank(playerId, option.optionId));
      this.destroy();
    };
  }
}
