import { GameConfig } from '#framework/config/GameConfig';
import { PlatformType } from '#framework/enums/platform';
import { Language } from '#framework/Language';
import { Global } from '#framework/util/Global';
import { LogEvent } from '../log/LogEvent';
import type { NoticeReply } from '../notice/NoticeProxy';
import type { LoginResult } from '../sdk/SdkPlatform';
import type { ServerEntry } from './ServerVO';

/** Role (game character) of the account on one server. */
export interface RoleEntry {
  readonly serverId: number;
  readonly level?: number;
  readonly playerName?: string;
  /** State of the role: 2 = banned. All other values count as normal. */
  readonly status?: number;
  readonly abnormalEndTime?: number;
  readonly abnormalReason?: string;
}

/** Response that lists the account's roles on all game servers. */
export interface RoleListReply {
  readonly succeed?: boolean;
  readonly code?: number | string;
  readonly content?: { readonly players?: readonly RoleEntry[] };
}

/** Response of the login check: the confirmed account. It may also contain the lists of servers, roles and notices. */
export interface LoginCheck {
  readonly openId?: string;
  readonly serverSign?: string;
  readonly loginCheckTime?: number;
  readonly serverData?: { readonly serverList?: readonly ServerEntry[] };
  readonly playerData?: { readonly players?: readonly RoleEntry[] };
  readonly noticeData?: NoticeReply;
}

/** Account of the last platform login. */
export class AccountVO {
  readonly userType: string;
  readonly token: string;
  openId: string;
  serverSign: string;
  loginCheckTime = 0;
  readonly deviceId: string;
  readonly ip: string;
  readonly netType: string;
  readonly phoneType: string;
  readonly limei: string;
  readonly phoneNumber: string;
  readonly sessionid: string;
  readonly extInfo: string;
  readonly isShowBindIcon: boolean;
  readonly wxOpenId: string;
  serverData: LoginCheck['serverData'];
  playerData: LoginCheck['playerData'];
  noticeData: NoticeReply | undefined;

  constructor(reply: LoginResult) {
    const text = (field: string, missing = ''): string => String(reply[field] ?? missing);
    this.userType = String(GameConfig.gameConfig().userType ?? 0);
    this.token = text('token');
    this.openId = text('openId');
    this.serverSign = text('serverSign', Language.p66);
    this.deviceId = LogEvent.getDeviceParams().deviceId || '0';
    this.ip = text('ip');
    this.netType = text('netType');
    this.phoneType = text('phoneType');
    this.limei = Global.appType === PlatformType.WEB ? this.deviceId : text('limei');
    this.phoneNumber = text('phoneNumber');
    this.sessionid = text('sessionid');
    this.extInfo = text('extInfo');
    this.isShowBindIcon = !!reply.isShowBindIcon;
    this.wxOpenId = text('wxOpenId');
  }

  /** Stores the data that the login check has confirmed. */
  confirm(check: LoginCheck): void {
    this.openId = check.openId ?? this.openId;
    this.serverSign = check.serverSign ?? this.serverSign;
    this.loginCheckTime = check.loginCheckTime ?? 0;
    if (!Global.isJuHeHouTai) return;
    this.serverData = check.serverData ?? {};
    this.playerData = check.playerData ?? {};
    this.noticeData = check.noticeData;
  }
}
