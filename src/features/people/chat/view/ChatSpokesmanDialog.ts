import { view } from '#framework/view/view';
import { ChatSpokesmanDialogUI } from '#ui/chat/ChatSpokesmanDialog';
import type { TargetPlayer } from '../pranks';

/** Penalties, such as muting, that the spokesman (winner of the wealth ranking) can impose on another player. */
export class ChatSpokesmanDialog extends view(ChatSpokesmanDialogUI)<TargetPlayer> {
  protected override updateUI(): void {
    this.ui.labName.text = this.args.name;
    this.ui.powers.show(this.args);
  }
}
