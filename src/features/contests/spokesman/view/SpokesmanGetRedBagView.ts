import { view } from '#framework/view/view';
import { ask } from '#kit/view/tap';
import type { CmdSpokesmanRedPacketVO } from '#protocol/net';
import { SpokesmanGetRedBagViewUI } from '#ui/spokesman/SpokesmanGetRedBagView';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { showGiver } from './showGiver';

/** A red packet from the spokesman, to be opened. */
export class SpokesmanGetRedBagView extends view(SpokesmanGetRedBagViewUI)<CmdSpokesmanRedPacketVO> {
  protected override updateUI(): void {
    const { btnOpen } = this.ui;
    showGiver(this.ui, this.args);
    btnOpen.clickHandler = () => {
      void ask(btnOpen, () => SpokesmanProxy.re.sendSpokesmanRedPacketGet(this.args));
      this.destroy();
    };
  }
}
