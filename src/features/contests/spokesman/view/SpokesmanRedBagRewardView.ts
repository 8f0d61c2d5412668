/*
 * Shows the items won from a red packet and sends the thanks as a private chat message to the
 * sender. The items are converted once and used both for the list here and for the reward display
 * that follows.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { ChatProxy } from '#features/people/chat/ChatProxy';
import { view } from '#framework/view/view';
import { showReward } from '#kit/reward/showReward';
import { submit } from '#kit/view/tap';
import { ChatChannel, ChatType, type CmdItemVO, type CmdSpokesmanRedPacketVO } from '#protocol/net';
import { SpokesmanRedBagRewardViewUI } from '#ui/spokesman/SpokesmanRedBagRewardView';
import { spokesmanConfig } from '../SpokesmanRules';
import { showRedPacketSender } from './showRedPacketSender';

/**
 * The packet names the sender to thank, and the rewards are the items as the server sent them.
 */
type Args = readonly [packet: CmdSpokesmanRedPacketVO, rewards: readonly CmdItemVO[]];

/** Shows the content of an opened red packet, with a button that thanks the sender. */
export class SpokesmanRedBagRewardView extends view(SpokesmanRedBagRewardViewUI)<Args> {
  protected override onInitUI(): void {
    const { btnThank, listReward } = this.ui;
    const [packet, rewards] = this.args;
    const won = ItemUtils.server2itemList(rewards);
    showRedPacketSender(this.ui, packet);
    listReward.array = won;
    // The chat message is sent without waiting for it. The view closes before the reward display
    // opens, and a failed message therefore doesn't hold back the rewards.
    btnThank.clickHandler = () => {
      const { Private } = ChatChannel;
      void submit(btnThank, () =>
        ChatProxy.re.sendSendChat(Private, ChatType.NormalMsg, spokesmanConfig().desc, packet.playerId),
      );
      this.destroy();
      showReward(won);
    };
  }
}
