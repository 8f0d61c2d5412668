import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { TalentRebuildDialogUI } from '#ui/talent/TalentRebuildDialog';

export interface RebuildArgs {
  readonly refund: readonly ItemVO[];
  readonly confirm: Callback;
  readonly confirmLabel?: string;
  /** Called by the second button, which otherwise only closes the dialog. */
  readonly second?: Callback;
  readonly secondLabel?: string;
  readonly text?: string;
  /** Text about what the reset keeps. The default text is for partners. */
  readonly kept?: string;
}

/** Shows what a reset of a partner or shop refunds, and asks for confirmation. */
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
