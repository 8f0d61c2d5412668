import { TextSizeCache } from '#features/people/chat/view/TextSizeCache';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildInfoViewUI } from '#ui/guild/GuildInfoView';
import { GuildMainShowVO } from '../GuildMainShowVO';
import { GuildProxy } from '../GuildProxy';
import { LOG_TEXT_STYLE, logEntryHeight } from './item/GuildLogItem';
import { showCentredText } from './showCentredText';

/** Tab with the guild's profile and log. */
export class GuildInfoView extends view(GuildInfoViewUI, eOpenRefId.guild, BaseTabMediator) {
  private readonly sizes = new TextSizeCache(LOG_TEXT_STYLE);

  protected override listens(): EventHandlers {
    const { GuildInfo, GuildChangeBaseInfo, GuildChangeBaseInfoBc, GuildLogInfoBc, GuildLogInfoList } = CmdCode;
    return {
      ...onAny([GuildInfo, GuildChangeBaseInfo, GuildChangeBaseInfoBc, NotifyName.CmdGuildMemberTypeBC], this.updateUI),
      ...onAny([GuildLogInfoBc, GuildLogInfoList], this.showLog),
    };
  }

  override byTabChanged(): void {
    this.ui.listLog.enableAutoCellSize((entry) => logEntryHeight(entry, this.sizes));
    this.updateUI();
    this.showLog();
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const doors = [
      [ui.imgBadge, 'GuildBadgeDialog'],
      [ui.btnChangeName, 'GuildChangeNameDialog'],
      [ui.btnChangeDeclaration, 'GuildChangeDeclarationDialog'],
      [ui.btnChangeAnnouncement, 'GuildChangeAnnouncementDialog'],
    ] as const;
    for (const [control, name] of doors) {
      control.on('click', this, () => {
        if (GuildMainShowVO.now()?.isOfficer()) pushView(control, name);
        else UIHelper.showTips(Language.p461);
      });
    }
    ui.btnChangeChairman.clickHandler = () => pushView(ui.btnChangeChairman, 'GuildChairmanTransferListDialog');
    ui.btnExitGuild.clickHandler = () => GuildMainShowVO.now()?.exitGuild();
    void GuildProxy.re.sendGuildLogInfoListReqMsg();
  }

  protected override updateUI(): void {
    const { ui } = this;
    const guild = GuildMainShowVO.now();
    if (!guild) return;
    const [exp, limit] = [guild.getCurExp(), guild.getExpLimit()];
    const [mayChange, isPresident] = [guild.isOfficer(), guild.isGuidChairman()];
    ui.imgBadge.skin = guild.getBadgeSkin();
    ui.lbName.text = guild.getName();
    ui.lbId.text = `${Language.guildWords.id} ${guild.getID()}`;
    ui.lbLv.text = `Lv.${guild.getLevel()}/${guild.getHighestLevel()}`;
    ui.progressExp.value = limit ? exp / limit : 1;
    ui.lbExp.text = limit ? `${MathUtil.brief(exp)}/${MathUtil.brief(limit)}` : '';
    showCentredText(ui.lbDeclaration, guild.getDeclaration());
    showCentredText(ui.lbAnnouncement, guild.getAnnouncement());
    const tools = [ui.lbBadgeTip, ui.btnChangeName, ui.btnChangeDeclaration, ui.btnChangeAnnouncement];
    for (const tool of tools) tool.visible = mayChange;
    ui.btnChangeChairman.visible = isPresident;
    ui.btnExitGuild.label = isPresident ? Language.guildWords.dissolve : Language.guildWords.leave;
  }

  private showLog(): void {
    this.ui.listLog.array = GuildProxy.re.getLogList();
  }
}
