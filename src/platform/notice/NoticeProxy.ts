import { GlobalData } from '#data/player/GlobalData';
import { GameConfig } from '#framework/config/GameConfig';
import { eNOTICE_TYPE } from '#framework/enums/notices';
import { AppFacade } from '#framework/facade/AppFacade';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { Http } from '#framework/net/Http';
import { handleBroadcast, request } from '#framework/net/request';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import { AccountManager } from '../login/AccountManager';
import { LoadManager } from '../procedure/LoadManager';
import { NoticeUtil } from './NoticeUtil';
import { type NoticeRecord, NoticeVO } from './NoticeVO';
import { OffLineUtils } from './OffLineUtils';
import { noticeTickOf } from './rolling';
import { waitForStreet, whenOnStreet } from './whenOnStreet';

export interface NoticeReply {
  readonly noticeList?: readonly NoticeRecord[];
}

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Login notices from the response to the login check. Sent when a server is selected. */
    [NotifyName.JUHE_LOGIN_NOTICE]: NoticeReply | undefined;
    [NotifyName.NOTICE]:
      | { readonly eventName: 'NOTICE_SEND_LOGIN' | 'NOTICE_SEND_ROLL' | 'NOTICE_SEND_ACTIVITY' }
      | { readonly eventName: 'NOTICE_OPEN'; readonly args: { readonly notice: NoticeVO } };
  }
}

const { LOGIN, GROUP_CHANNEL, GAME, ROLL_SYSTEM } = eNOTICE_TYPE;

/** Notices (announcements) from the operators, by type, in order of arrival. */
export class NoticeProxy extends StateProxy<Map<eNOTICE_TYPE, NoticeVO[]>> {
  static override readonly NAME: string = 'NoticeProxy';
  declare static readonly re: NoticeProxy;

  protected fresh(): Map<eNOTICE_TYPE, NoticeVO[]> {
    return new Map();
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.NoticeNewBc, this, () => void this.fetch(ROLL_SYSTEM, GameConfig.rollUrl, {}));
    AppFacade.it.listen(this, {
      [NotifyName.JUHE_LOGIN_NOTICE]: (reply) => this.dealNotices(LOGIN, reply),
      [NotifyName.NOTICE]: (event) => {
        if ('args' in event) this.open(event.args.notice);
        else if (event.eventName === NotifyName.NOTICE_SEND_ACTIVITY) void this.showLoginPopups();
        else void this.sendHttpNotice(event.eventName === NotifyName.NOTICE_SEND_LOGIN ? LOGIN : ROLL_SYSTEM);
      },
    });
  }

  getNotices(kind: eNOTICE_TYPE): readonly NoticeVO[] {
    return this.state.get(kind) ?? [];
  }
  /** Returns the latest notice, or the one at `index`. */
  getNotice(kind: eNOTICE_TYPE, index = -1): NoticeVO | undefined {
    return this.getNotices(kind).at(index);
  }
  getFilterNotices(kind: eNOTICE_TYPE): NoticeVO[] {
    return this.getNotices(kind).filter((notice) => notice.isOpen);
  }

  sendHttpNotice(type: eNOTICE_TYPE): Promise<void> {
    const { productCode, partitionKey, channelName } = GameConfig.gameConfig();
    return this.fetch(type, GameConfig.noticeUrl, {
      type,
      productCode,
      groupName: partitionKey,
      ...(type !== GAME && { channelName }),
      ...(type !== LOGIN && { serverId: Number(AccountManager.it.getServerIdCache()) }),
      random: TimerUtils.serverTime,
    });
  }

  sendActivityNoticeSwitch = (flag: boolean) =>
    request(CmdCode.ActivityNoticeSwitch, { flag }, (answer) => {
      GlobalData.player.activityNoticeSwitch = answer.flag;
    });

  /** Shows a notice. Its type determines whether it opens in a dialog or rolls across the screen. */
  open(notice: NoticeVO): void {
    if (notice.type === GAME) whenOnStreet(() => NoticeUtil.openActivityNotice());
    else if (notice.type !== LOGIN) noticeTickOf(notice).add(notice);
    // Show no login notice while the game is loading: it would close with the login view before the player has read it.
    else if (!LoadManager.it.isUnderWay && !Global.isAudit && notice.pages.length > 0)
      ViewMgr.it.push('NoticeLoginView', notice);
  }

  /** Called when the player enters the game. Shows an activity notice, then the other popups. */
  private async showLoginPopups(): Promise<void> {
    await waitForStreet();
    if (this.getNotices(GAME).length === 0) await this.sendHttpNotice(GAME);
    void OffLineUtils.openOffLine();
  }

  /**
   * Loads the notices of a type, and shows the latest if it is valid now. If the request fails, uses the notices that
   * are already stored.
   */
  private async fetch(kind: eNOTICE_TYPE, url: string, fields: object): Promise<void> {
    const reply = await Http.post<NoticeReply | undefined>(url, fields).catch(() => undefined);
    this.dealNotices(kind, reply);
  }

  private dealNotices(kind: eNOTICE_TYPE, reply: NoticeReply | undefined): void {
    for (const record of reply?.noticeList ?? []) this.store(new NoticeVO(record));
    const newest = this.getNotice(kind);
    const isDue = newest?.isOpen || (kind === LOGIN && this.getNotice(GROUP_CHANNEL)?.isOpen);
    if (newest && isDue) this.open(newest);
  }

  /** Stores a notice, unless there is already one with the same id, even if the text differs. */
  private store(notice: NoticeVO): void {
    const known = this.getNotices(notice.type);
    if (!known.some(({ id }) => id === notice.id)) this.state.set(notice.type, [...known, notice]);
  }
}
