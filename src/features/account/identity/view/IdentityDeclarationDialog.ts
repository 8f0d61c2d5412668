import { GlobalData } from '#data/player/GlobalData';
import { getConstantRefNumber } from '#data/ref/constants';
import { EFnId } from '#framework/enums/EFnId';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { InputMgr } from '#framework/util/InputMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submitText } from '#kit/view/tap';
import { IdentityDeclarationDialogUI } from '#ui/identity/IdentityDeclarationDialog';
import { IdentityProxy } from '../IdentityProxy';

/** Edits the player's signature, a short text that other players read on the profile card. */
export class IdentityDeclarationDialog extends view(IdentityDeclarationDialogUI, EFnId.player) {
  protected override onInitUI(): void {
    this.ui.inputCount.text = GlobalData.player.autograph;
    this.ui.btnUp.clickHandler = () => this.save();
  }

  private save(): void {
    const { inputCount, btnUp } = this.ui;
    const typed = inputCount.text;
    const text = typed.trim();
    const most = getConstantRefNumber('PLAYER_DECLARATION_MAX_LEN');
    const length = StringUtil.getUtf8len(text);
    if (InputMgr.isHaveEmoji(text)) gameHooks.showTips(Language.p965);
    else if (length < getConstantRefNumber('PLAYER_DECLARATION_MIN_LEN') || length > most) {
      gameHooks.showTips(Language.p111 + most + Language.p112);
    } else void submitText(btnUp, [text], (_) => IdentityProxy.re.sendrModifyDeclaration(typed));
  }
}
