import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { MusicManager } from '#kit/sound/MusicManager';
import { ArenaLoseDialogUI } from '#ui/arena/ArenaLoseDialog';
import { showArenaResult } from './result';

/** Shows the result of a lost arena challenge. The player's rank stays the same. */
export class ArenaLoseDialog extends view(ArenaLoseDialogUI, eOpenRefId.arena) {
  protected override onInitUI(): void {
    this.ui.btnOK.clickHandler = () => this.destroy();
  }

  protected override updateUI(): void {
    showArenaResult(this.ui);
    MusicManager.ins().playSound('zhandoushibai');
  }
}
