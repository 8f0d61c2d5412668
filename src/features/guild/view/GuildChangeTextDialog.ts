import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { Listens } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { InputMgr } from '#framework/util/InputMgr';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildChangeTextDialogUI } from '#ui/guild/GuildChangeTextDialog';
import { GuildProxy } from '../GuildProxy';
import { GuildUtil } from '../GuildUtil';

export interface GuildWords {
  /** One of the `GUILD_INFO_CHANGE_TYPE_…` of `GuildConst`. */
  readonly sign: number;
  readonly title: string;
  readonly desc: string;
  readonly now: string;
  readonly least: number;
  readonly most: number;
}

/** What the guild tells its members, or all others. */
export abstract class GuildChangeTextDialog extends view(GuildChangeTextDialogUI, eOpenRefId.guild) {
  protected abstract get words(): GuildWords;

  protected override listens(): Listens {
    return { [CmdCode.GuildChangeBaseInfo]: () => this.destroy() };
  }

  protected override onInitUI(): void {
    const { ui, words } = this;
    ui.lbTitle.text = words.title;
    ui.lbDesc.text = words.desc;
    ui.inputText.text = words.now;
    ui.btnSure.clickHandler = () => void this.save();
  }

  private async save(): Promise<void> {
    const { sign, least, most } = this.words;
    const { inputText, btnSure } = this.ui;
    const text = GuildUtil.oneLine(inputText.text);
    if (!GuildUtil.checkTextIsValid(text, least, most)) return;
    const { result, msg } = await InputMgr.msgSecCheck(text);
    if (result) await ask(btnSure, () => GuildProxy.re.sendGuildChangeBaseInfoReqMsg(sign, msg));
    else UIHelper.showTips(Language.p536);
  }
}
