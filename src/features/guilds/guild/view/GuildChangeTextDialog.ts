import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { view } from '#framework/view/view';
import { submitText } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildChangeTextDialogUI } from '#ui/guild/GuildChangeTextDialog';
import { GuildProxy } from '../GuildProxy';
import { GuildUtil } from '../GuildUtil';

export interface EditableGuildText {
  /** Which text to change: one of `GuildConst.GUILD_INFO_CHANGE_TYPE_…`. */
  readonly sign: number;
  readonly title: string;
  readonly desc: string;
  readonly now: string;
  readonly least: number;
  readonly most: number;
}

/** Base class of the dialogs that edit the guild's announcement and declaration. */
export abstract class GuildChangeTextDialog extends view(GuildChangeTextDialogUI, eOpenRefId.guild) {
  protected abstract get words(): EditableGuildText;

  protected override listens(): EventHandlers {
    return { [CmdCode.GuildChangeBaseInfo]: () => this.destroy() };
  }

  protected override onInitUI(): void {
    const { ui, words } = this;
    ui.lbTitle.text = words.title;
    ui.lbDesc.text = words.desc;
    ui.inputText.text = words.now;
    ui.btnSure.clickHandler = () => this.save();
  }

  private save(): void {
    const { sign, least, most } = this.words;
    const { inputText, btnSure } = this.ui;
    const { text } = inputText;
    if (!GuildUtil.checkTextIsValid(text, least, most)) return;
    void submitText(btnSure, [text], (words) => GuildProxy.re.sendGuildChangeBaseInfoReqMsg(sign, words));
  }
}
