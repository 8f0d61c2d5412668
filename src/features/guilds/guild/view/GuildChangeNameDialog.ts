import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { InputMgr } from '#framework/util/InputMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submitText } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildChangeNameDialogUI } from '#ui/guild/GuildChangeNameDialog';
import { GuildConst } from '../GuildConst';
import { GuildProxy } from '../GuildProxy';
import { GuildUtil } from '../GuildUtil';

/** Lets officers rename the guild for diamonds. */
export class GuildChangeNameDialog extends view(GuildChangeNameDialogUI, eOpenRefId.guild) {
  protected override listens(): EventHandlers {
    return { [CmdCode.GuildChangeBaseInfo]: () => this.destroy() };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.inputName.prompt = StringUtil.format(Language.p456, GuildConst.GUILD_NAME_MAX_LEN);
    ui.cost.show(GuildConst.GUILD_CHANGE_NAME_DIAMOND ?? null);
    ui.btnChangeName.clickHandler = () => this.rename();
  }

  private rename(): void {
    const { inputName, btnChangeName } = this.ui;
    const { GUILD_CHANGE_NAME_DIAMOND: cost, GUILD_NAME_MIN_LEN, GUILD_NAME_MAX_LEN } = GuildConst;
    const name = inputName.text;
    if (cost && cost.getBagCount() < cost.count) {
      UIHelper.showTips(`${cost.itemName}${Language.p169}`);
      return;
    }
    if (InputMgr.isHaveEmoji(name)) {
      UIHelper.showTips(Language.p965);
      return;
    }
    if (!GuildUtil.checkNameIsValid(name, GUILD_NAME_MIN_LEN, GUILD_NAME_MAX_LEN)) return;
    const { GUILD_INFO_CHANGE_TYPE_NAME: sign } = GuildConst;
    void submitText(btnChangeName, [name], (words) => GuildProxy.re.sendGuildChangeBaseInfoReqMsg(sign, words));
  }
}
