import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { TalentRebuildDialogUI } from '#ui/talent/TalentRebuildDialog';

/** Content and callbacks of the dialog that confirms the reset of a partner, shop, pet or vehicle. */
export interface RebuildArgs {
  readonly refund: readonly ItemVO[];
  readonly confirm: Callback;
  readonly confirmLabel?: string;
  /** Called when the player taps the second button. Without this callback, the button only closes the dialog. */
  readonly second?: Callback;
  readonly secondLabel?: string;
  readonly text?: string;
  /** Text about the upgrades that the reset doesn't remove. The default text applies to partners. */
  readonly kept?: string;
}

/** Asks for confirmation before a partner, shop, pet or vehicle is reset, and lists the refunded items. */
export class TalentRebuildDialog extends view(TalentRebuildDialogUI, eOpenRefId.talent)<RebuildArgs> {
  protected override listens(): EventHandlers {
    return onAny([CmdCode.TalentReset, CmdCode.ResetIndustry], () => this.destroy());
  }

  protected override updateUI(): void {
    const { ui } = this;
    const { refund, confirm, confirmLabel, second, secondLabel, text, kept = Language.p783 } = this.args;
    ui.lbTitle.text = Language.xf01;
    ui.lbTitle2.text = kept;
    ui.lbTitle2.visible = kept !== '';
    ui.labCount.text = text ?? Language.p781;
    ui.listItem.array = refund;
    ui.btnSuc.label = confirmLabel ?? Language.a5;
    ui.btnCloseTwo.label = secondLabel ?? Language.a4;
    const answer = (run?: Callback) => () => {
      this.destroy();
      call(run);
    };
    ui.btnSuc.clickHandler = answer(confirm);
    ui.btnCloseTwo.clickHandler = answer(second);
  }
}
