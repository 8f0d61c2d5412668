/*
 * Shows who sent the red packet passed as the argument, and requests its content when the player
 * taps the button.
 */
import { view } from '#framework/view/view';
import { submit } from '#kit/view/tap';
import type { CmdSpokesmanRedPacketVO } from '#protocol/net';
import { SpokesmanGetRedBagViewUI } from '#ui/spokesman/SpokesmanGetRedBagView';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { showRedPacketSender } from './showRedPacketSender';

/** Lets the player open a red packet from the spokesman. */
export class SpokesmanGetRedBagView extends view(SpokesmanGetRedBagViewUI)<CmdSpokesmanRedPacketVO> {
  protected override updateUI(): void {
    const { btnOpen } = this.ui;
    showRedPacketSender(this.ui, this.args);
    // Set on each update, together with the sender. The view closes right after the request is
    // sent, without waiting for the reply.
    btnOpen.clickHandler = () => {
      void submit(btnOpen, () => SpokesmanProxy.re.sendSpokesmanRedPacketGet(this.args));
      this.destroy();
    };
  }
}
