import { colour } from '#assets/art/tokens';
import { GlobalData } from '#data/player/GlobalData';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { InputMgr } from '#framework/util/InputMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { submitText } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildCreateDialogUI } from '#ui/guild/GuildCreateDialog';
import { GuildConst } from '../GuildConst';
import { guildEmblemPath } from '../GuildMainShowVO';
import { GuildProxy } from '../GuildProxy';
import { GuildUtil } from '../GuildUtil';

/** Lets the player create a guild for diamonds. */
export class GuildCreateDialog extends view(GuildCreateDialogUI, eOpenRefId.guild) {
  private isForAll = false;

  protected override listens(): EventHandlers {
    // Close the dialog: the player has a guild now, either a new one or one that accepted an application.
    return onAny([CmdCode.GuildCreate, CmdCode.GuildMemberTypeBc], () => this.destroy());
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.imgBadge.skin = guildEmblemPath(GuildConst.GUILD_DEFAULT_BADGE);
    ui.inputName.prompt = StringUtil.format(Language.p456, GuildConst.GUILD_NAME_MAX_LEN);
    ui.inputDeclaration.prompt = GuildConst.GUILD_DEFAULT_DECLARATION;
    ui.cost.show(GuildConst.CREATE_GUILD_DIAMOND ?? null);
    ui.checkCheck.bind({
      get: () => this.isForAll,
      set: (isForAll) => {
        this.isForAll = isForAll;
      },
    });
    // Show at once why the player can't create a guild, not only after a name has been entered.
    if (this.obstacle) {
      ui.lbNote.text = this.obstacle;
      ui.lbNote.color = colour.bad;
    }
    ui.btnCancel.clickHandler = () => this.destroy();
    ui.btnCreate.clickHandler = () => this.createGuild();
  }

  /** Reason why the player can't create a guild now; empty if there is none. */
  private get obstacle(): string {
    const { CREATE_GUILD_VIP_LEVEL: vip, CREATE_GUILD_DIAMOND: cost } = GuildConst;
    if (GlobalData.player.nextCanCreateGuildTime > TimerUtils.serverTime) return Language.Lang.l22;
    if (GlobalData.player.vipLevel < vip) return StringUtil.format(Language.p459, vip);
    return cost && cost.getBagCount() < cost.count ? Language.p460 : '';
  }

  private createGuild(): void {
    const { inputName, inputDeclaration, btnCreate } = this.ui;
    const name = inputName.text;
    if (this.obstacle) {
      UIHelper.showTips(this.obstacle);
      return;
    }
    if (InputMgr.isHaveEmoji(name)) {
      UIHelper.showTips(Language.p965);
      return;
    }
    const declaration = inputDeclaration.text || GuildConst.GUILD_DEFAULT_DECLARATION;
    const { GUILD_NAME_MIN_LEN, GUILD_NAME_MAX_LEN } = GuildConst;
    const { GUILD_DECLARATION_MIN_LEN, GUILD_DECLARATION_MAX_LEN } = GuildConst;
    if (!GuildUtil.checkNameIsValid(name, GUILD_NAME_MIN_LEN, GUILD_NAME_MAX_LEN)) return;
    if (!GuildUtil.checkTextIsValid(declaration, GUILD_DECLARATION_MIN_LEN, GUILD_DECLARATION_MAX_LEN)) return;
    const { GUILD_DEFAULT_BADGE: badge } = GuildConst;
    void submitText(btnCreate, [name, declaration], (...words) =>
      GuildProxy.re.sendGuildCreateReqMsg(badge, ...words, this.isForAll),
    );
  }
}
