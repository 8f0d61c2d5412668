import { RPMgr } from '#data/redpoint/RPMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import type { ViewClass } from '#framework/view/BaseMediator';
import { TabHostMediator } from '#framework/view/TabHostMediator';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { CmdCode } from '#protocol/codes';
import { GuildHallDialogUI } from '#ui/guild/GuildHallDialog';
import { guildCtrlFn } from '../badges';
import { GuildProxy } from '../GuildProxy';
import { isOfficer } from '../GuildRules';
import { GuildApplyView } from './GuildApplyView';
import { GuildInfoView } from './GuildInfoView';
import { GuildMemberListView } from './GuildMemberListView';

const APPLICATIONS = 2;

/** Tabs with the guild's profile, its members and the applicants. */
export class GuildHallDialog extends view(GuildHallDialogUI, eOpenRefId.guild, TabHostMediator) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildMemberTypeBc]: this.showRights,
    };
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return [GuildInfoView, GuildMemberListView, GuildApplyView];
  }

  protected override isTabOpen(index: number): boolean {
    return index !== APPLICATIONS || isOfficer(GuildProxy.re.powerType);
  }

  protected override showLockTip(): void {
    UIHelper.showTips(Language.p462);
  }

  protected override onInitUI(): void {
    super.onInitUI();
    RPMgr.setNode(this.ui.tab.items[APPLICATIONS], guildCtrlFn.path('HALL', 'APPLY'));
    if (this.isTabOpen(APPLICATIONS)) void GuildProxy.re.sendGuildApplyListReqMsg();
  }

  /** Called when a member's job changes. Leaves the applicants' tab if the player is no longer an officer. */
  private showRights(): void {
    this.ui.tab.items[APPLICATIONS]!.gray = !this.isTabOpen(APPLICATIONS);
    if (!this.isTabOpen(this.selectedIndex)) this.showTab(0);
  }
}
