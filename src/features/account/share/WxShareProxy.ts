import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { Http } from '#framework/net/Http';
import { handleBroadcast, request } from '#framework/net/request';
import { retryRequest } from '#framework/net/retryRequest';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { AccountManager } from '#platform/login/AccountManager';
import { readReply } from '#platform/sdk/readReply';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';
import { CmdCode } from '#protocol/codes';
import { CmdPlayerPersonalityType, CmdShareType } from '#protocol/net';
import { type ShareConfigRef, WxShareMgr } from './WxShareMgr';

/** Platform on which an invitation was sent. */
export enum SharePlatform {
  PLATFORM_MINI_GAME = 1,
  PLATFORM_APP = 2,
}

/** Identifies the player who sent an invitation, and how and on which platform it was sent. */
export interface Invitation {
  readonly playerId: number;
  readonly inviteType: CmdShareType;
  readonly wxOpenId?: string;
  readonly platform?: SharePlatform;
}

/** Player who sent an invitation, with profile data such as name and level. */
export interface Inviter extends Invitation {
  readonly nickname: string;
  readonly serverId: number;
  readonly openId: string;
  readonly level: number;
  readonly vipLevel: number;
  readonly avatar?: number;
  readonly avatarFrame?: number;
}

interface PlayerListReply {
  readonly code?: number;
  readonly content?: readonly {
    /** Avatar, avatar frame and other profile data of the player, as JSON text. */
    readonly ext?: string;
    readonly playerName: string;
    readonly playerId: number;
    readonly serverId: number;
    readonly openId: string;
    readonly level: number;
    readonly vipLevel: number;
  }[];
}

/** Shares the game, and connects invited players with their inviters. */
export class WxShareProxy extends BaseProxy {
  static override readonly NAME: string = 'WxShareProxy';
  declare static readonly re: WxShareProxy;

  /**
   * Data of the friend who invited this player: an `Inviter` as JSON. Sent when the player creates a role (a character
   * on a server).
   */
  myInviterData = '';

  override onRegister(): void {
    handleBroadcast(CmdCode.ShareUpdateBc, this, ({ infos, tasks, dailyInviteCount }) => {
      WxShareMgr.it.updateInvitees(infos);
      WxShareMgr.it.updateTasks(tasks);
      WxShareMgr.it.dailyInviteCount = dailyInviteCount;
    });
  }

  override clear(): void {
    this.myInviterData = '';
    WxShareMgr.it.clear();
  }

  override async dealOClock(): Promise<void> {
    if (this.canInvite()) await this.sendCmdShareInfo();
  }

  /**
   * Whether friends invite each other by code instead of share cards: in the native app, and on internal websites
   * opened with the URL parameter `local`.
   */
  showNativeInvite(): boolean {
    return host.isNative || Global.isLocal;
  }

  canInvite(): boolean {
    return host.isMiniGame || this.showNativeInvite();
  }

  sendCmdShareInfo = () =>
    request(CmdCode.ShareInfo, null, ({ infos, tasks, inviter, invitees, dailyInviteCount, InvitationCode }) => {
      const shares = WxShareMgr.it;
      shares.updateShareVos(infos);
      shares.updateTasks(tasks);
      shares.updateInviter(inviter);
      shares.updateInvitees(invitees);
      shares.dailyInviteCount = dailyInviteCount;
      shares.InvitationCode = InvitationCode;
    });

  sendCmdShare = (type: CmdShareType) =>
    request(CmdCode.Share, { type }, ({ info }) => {
      if (info) WxShareMgr.it.updateShareVos([info]);
    });

  sendCmdShareTaskReward = (taskRefId: number) =>
    request(CmdCode.ShareTaskReward, { taskRefId }, ({ task }) => {
      if (task) WxShareMgr.it.updateTasks([task]);
    });

  /**
   * Shares the game through the mini-game host. `index` selects one of the share cards (title and picture) of this
   * kind.
   */
  doShare(kind: CmdShareType, index = 0): void {
    if (!host.isMiniGame) return;
    const config = WxShareMgr.it.getShareConfigRef(kind);
    const card = { ...this.introduction(kind), ...(config && createCard(config, index)), platform: this.platform };
    SdkPlatform.instance.enterInvite(JSON.stringify(card), this.enterInviteCallBack);
  }

  private readonly enterInviteCallBack = (reply: unknown): void => {
    const { inviteType } = readReply(reply);
    if (inviteType) this.sendCmdShare(Number(inviteType)).catch(() => {});
  };

  private get platform(): SharePlatform | undefined {
    if (host.isMiniGame) return SharePlatform.PLATFORM_MINI_GAME;
    return this.showNativeInvite() ? SharePlatform.PLATFORM_APP : undefined;
  }

  private introduction(inviteType: CmdShareType) {
    const { player } = GlobalData;
    const account = AccountManager.it.getAccountInfo();
    const { avatar, avatarFrame } = CmdPlayerPersonalityType;
    return {
      inviteType,
      nickname: player.nickname,
      playerId: player.playerId,
      serverId: AccountManager.it.getLoginServer()?.id,
      openId: account?.openId,
      wxOpenId: account?.wxOpenId,
      level: player.level,
      identityRefId: player.identityRefId,
      vipLevel: player.vipLevel,
      makeMoneySpeed: player.makeMoneySpeed,
      avatar: PlayerProxy.re.getMyPersonalityId(avatar),
      avatarFrame: PlayerProxy.re.getMyPersonalityId(avatarFrame),
    };
  }

  doFriendShare(): void {
    const { done, max, free } = WxShareMgr.it.stateOf(CmdShareType.FriendShare);
    const wait = free - TimerUtils.serverTime;
    if (done >= max) gameHooks.showTips(Language.c57);
    else if (wait > 0) gameHooks.showTips(shareCooldownText(wait));
    else this.doShare(CmdShareType.FriendShare);
  }

  /** Passes an inviter's profile to `handler`. Returns false if the inviter can't be found or is the player. */
  async acceptInviteCallBack(
    invitation: Invitation | null | undefined,
    handler: (inviter: Inviter) => unknown,
  ): Promise<boolean> {
    if (!invitation) return false;
    const { inviteType, wxOpenId = '', platform = SharePlatform.PLATFORM_MINI_GAME } = invitation;
    const isOwn = !wxOpenId || wxOpenId === AccountManager.it.getAccountInfo()?.wxOpenId;
    if (platform === SharePlatform.PLATFORM_MINI_GAME && isOwn) return false;
    const found = await findPlayer(invitation.playerId);
    if (!found) return false;
    const { ext, playerName: nickname, playerId, serverId, openId, level, vipLevel } = found;
    const record = { nickname, playerId, serverId, openId, level, vipLevel, inviteType, wxOpenId, platform };
    const inviter: Inviter = { ...readReply(ext), ...record };
    this.myInviterData = JSON.stringify(inviter);
    await handler(inviter);
    return true;
  }

  /** Binds the player to the friend who owns this invitation code. */
  async sendCode(code: string): Promise<void> {
    const { playerId } = await request(CmdCode.ShareInvitationCode, { InvitationCode: code });
    if (playerId === GlobalData.player.playerId) {
      gameHooks.showTips(Language.zz6);
      return;
    }
    const invitation = {
      playerId,
      wxOpenId: '',
      inviteType: CmdShareType.FriendShare,
      platform: SharePlatform.PLATFORM_APP,
    };
    const isFound = await this.acceptInviteCallBack(invitation, this.sendInvitationBinding);
    if (!isFound) gameHooks.showTips(Language.inviterNotFound);
  }

  sendInvitationBinding = async (inviter: Inviter): Promise<void> => {
    await request(CmdCode.ShareInvitationBinding, {
      shareInfo: JSON.stringify(inviter),
      targetId: inviter.playerId,
    });
    await retryRequest(this.sendCmdShareInfo);
  };
}

/** Formats the message that the player must wait before sharing again. `wait` is in milliseconds. */
export const shareCooldownText = (wait: number): string => TimerUtils.leftTime(wait, 'hh:mm:ss') + Language.c56;

async function findPlayer(playerId: number) {
  const { bridgeUrl } = GameConfig.gameConfig();
  const url = bridgeUrl ? `${bridgeUrl}/player/list_player.do` : '';
  const reply = await Http.post<PlayerListReply | undefined>(url, { playerIds: playerId }).catch(() => undefined);
  return Number(reply?.code) === 200 ? reply?.content?.[0] : undefined;
}

/** Returns the title and picture of a share card. The card for daily shares has one of two pictures at random. */
function createCard({ refId, title, imgId, imgUrl }: ShareConfigRef, index: number): object {
  if (!title || !imgId || !imgUrl) return {};
  const picture = refId === CmdShareType.DailyShare ? Math.floor(Math.random() * 2) : index;
  const at = (list: string, place: number): unknown => JSON.parse(list)[place];
  return { title: at(title, index), imgId: at(imgId, picture), imgUrl: at(imgUrl, picture) };
}
