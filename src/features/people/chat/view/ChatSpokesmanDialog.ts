import { view } from '#framework/view/view';
import { ChatSpokesmanDialogUI } from '#ui/chat/ChatSpokesmanDialog';
import type { TargetPlayer } from '../pranks';

/** Penalties that the spokesman can impose on the player whose profile is open. */
export class ChatSpokesmanDialog extends view(ChatSpokesmanDialogUI)<TargetPlayer> {
  protected override updateUI(): void {
    this.ui.labName.text = this.args.name;
    this.ui.powers.show(this.args);
  }
}
