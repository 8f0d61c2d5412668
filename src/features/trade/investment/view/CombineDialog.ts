import { GlobalData } from '#data/player/GlobalData';
import type { FriendInfo } from '#features/people/friend/FriendInfo';
import { FriendProxy } from '#features/people/friend/FriendProxy';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { elistType, eState } from '#framework/enums/investment';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { view } from '#framework/view/view';
import type { ListedPlayer, PersonRow } from '#kit/cell/PersonRow';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CombineDialogUI } from '#ui/investment/CombineDialog';
import type { InvestmentInfoVO, InvestmentWorldInfoVO } from '../InvestmentInfoVO';
import { InvestmentProxy } from '../InvestmentProxy';
import { showProjectInfo } from './face';
import { invitationOf } from './invitation';
import { formatWaitingTime, type ProjectRowData } from './item/ProjectRow';

const [EVERYBODY, GUILD, FRIENDS] = [0, 1, 2];

/** Joint market listing of a finished project: the player chooses another player's offer or invites others. */
export class CombineDialog extends view(CombineDialogUI, eOpenRefId.investor)<readonly [InvestmentInfoVO]> {
  private page = EVERYBODY;

  protected override listens(): EventHandlers {
    const { InvestmentSendInvitation, InvestmentInWorld, InvestmentCancelInvitation } = CmdCode;
    return {
      ...onAny(
        [InvestmentSendInvitation, InvestmentInWorld, InvestmentCancelInvitation, NotifyName.FRIEND_OPERATE],
        this.show,
      ),
      [CmdCode.InvestmentListingTogether]: () => this.destroy(),
      [CmdCode.InvestmentInfoBc]: this.checkFound,
    };
  }

  /** Current data from the proxy: `args` may be outdated. */
  private get project(): InvestmentInfoVO {
    return InvestmentProxy.re.getInvestmentInfoVO(this.args[0].uniqueId) ?? this.args[0];
  }

  /** Closes the dialog if another player has already chosen the project for a joint market listing. */
  private checkFound(): void {
    if (this.project.baseInfo.state === eState.endOfProject) return;
    gameHooks.showTips(Language.w73);
    this.destroy();
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { re } = InvestmentProxy;
    ui.friendBonus.show('friend');
    ui.guildBonus.show('guild');
    ui.tab.selectHandler = (index: number) => this.turnTo(index);
    ui.btnRefresh.clickHandler = () => submit(ui.btnRefresh, re.sendInvestmentInWorld);
    ui.btnFullService.clickHandler = () => this.publish(elistType.server);
    ui.btnGuild.clickHandler = () => this.publish(elistType.guild);
    ui.btnFriend.clickHandler = () => this.inviteAll();
    ui.listFriend.renderHandler = (row: PersonRow, index: number) => this.showWait(row, index);
    this.isGuideReady = true;
    void re.sendInvestmentList().then(re.sendInvestmentInWorld);
  }

  override collectGuideNode(): void {
    const { tab, listItem } = this.ui;
    this.setGuideUI(CGuideUid.uid81, tab.items[GUILD]!);
    this.setGuideUI(CGuideUid.uid82, () => listItem.cells[0]?.btnFirst);
  }

  protected override updateUI(): void {
    showProjectInfo(this.ui, this.project.baseInfo);
    this.ui.tab.selectedIndex = this.page;
    this.show();
  }

  private turnTo(index: number): void {
    if (index === GUILD && !(GlobalData.player.guildId > 0)) {
      this.ui.tab.selectedIndex = this.page;
      gameHooks.showTips(Language.w76);
      return;
    }
    this.page = index;
    this.show();
  }

  private show(): void {
    const { ui, page } = this;
    const isOfFriends = page === FRIENDS;
    ui.listItem.visible = !isOfFriends;
    ui.listFriend.visible = isOfFriends;
    ui.btnRefresh.visible = !isOfFriends;
    ui.btnFullService.visible = page === EVERYBODY;
    ui.btnGuild.visible = page === GUILD;
    ui.btnFriend.visible = isOfFriends;
    if (isOfFriends) ui.listFriend.array = this.friends;
    else ui.listItem.array = InvestmentProxy.re.getWorldInfoVOs(page === GUILD).map((other) => this.lineOf(other));
    const isEmpty = (isOfFriends ? ui.listFriend : ui.listItem).array.length === 0;
    ui.boxNone.visible = isEmpty;
    ui.boxNone.text = isOfFriends ? Language.w75 : Language.investment.nobody;
    this.countToRefresh();
  }

  private countToRefresh(): void {
    const { btnRefresh } = this.ui;
    countdown(btnRefresh, InvestmentProxy.re.nextRefreshWorldTime, (left) => {
      const seconds = Math.floor(left / Second);
      btnRefresh.disabled = left > 0;
      btnRefresh.label = left > 0 ? seconds + Language.p93 : Language.p237;
    });
  }

  private lineOf(other: InvestmentWorldInfoVO): ProjectRowData {
    const { re } = InvestmentProxy;
    const list = () => re.sendInvestmentListingTogether(this.project.uniqueId, other.playerId, other.uniqueId);
    const button = {
      label: Language.investment.list,
      tap: (control: Parameters<typeof submit>[0]) => submit(control, list),
    };
    return { project: other.baseInfo, owner: other, buttons: [button] };
  }

  /** Rows for the player's friends, sorted by the number of joint market listings with each friend. */
  private get friends(): ListedPlayer[] {
    const count = ({ playerId }: FriendInfo): number => InvestmentProxy.re.getCount(playerId);
    return FriendProxy.re
      .getFriendList()
      .sort((a, b) => count(b) - count(a))
      .map((friend) => ({
        playerId: friend.playerId,
        name: friend.nickname,
        personality: friend.personality,
        title: StringUtil.format(Language.investment.together, count(friend)),
        buttons: invitationOf(this.project, friend.playerId).buttons,
      }));
  }

  private showWait({ lbState }: PersonRow, index: number): void {
    const { until } = invitationOf(this.project, this.ui.listFriend.getItem(index)?.playerId ?? 0);
    const show = (left: number): void => {
      lbState.text = formatWaitingTime(left);
    };
    countdown(lbState, until, show, until > 0 ? () => this.show() : undefined);
  }

  private async inviteAll(): Promise<void> {
    const { uniqueId, endingInfo } = this.project;
    const friends = FriendProxy.re.getFriendList();
    if (friends.length === 0) {
      gameHooks.showTips(Language.p291);
      return;
    }
    const { sendInvestmentSendInvitation } = InvestmentProxy.re;
    const unasked = friends.filter(({ playerId }) => endingInfo.invitedUntil(playerId) <= TimerUtils.serverTime);
    const sent = await submit(this.ui.btnFriend, () =>
      Promise.all(unasked.map(({ playerId }) => sendInvestmentSendInvitation(elistType.Friend, uniqueId, playerId))),
    );
    if (sent) gameHooks.showTips(Language.p17);
  }

  private async publish(type: elistType.server | elistType.guild): Promise<void> {
    const { ui, project } = this;
    const { nextSendToWorldTime, nextSendToGuildTime } = project.endingInfo;
    const isForGuild = type === elistType.guild;
    if (isForGuild && !(GlobalData.player.guildId > 0)) {
      gameHooks.showTips(Language.Lang.l18);
      return;
    }
    const left = ((isForGuild ? nextSendToGuildTime : nextSendToWorldTime) - TimerUtils.serverTime) / Second;
    if (left > 0) {
      gameHooks.showTips(Math.round(left) + Language.p485);
      return;
    }
    const send = () => InvestmentProxy.re.sendInvestmentSendInvitation(type, project.uniqueId);
    if (await submit(isForGuild ? ui.btnGuild : ui.btnFullService, send)) gameHooks.showTips(Language.p17);
  }
}
