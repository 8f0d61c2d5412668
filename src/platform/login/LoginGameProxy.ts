import { dataHooks } from '#data/hooks';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerData } from '#data/player/PlayerData';
import { clock } from '#engine/Clock';
import { GameConfig } from '#framework/config/GameConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { Language } from '#framework/Language';
import { LoginLog } from '#framework/log/loggers';
import { ENetStatus, SocketMgr } from '#framework/net/SocketMgr';
import { syncServerTime } from '#framework/time/syncServerTime';
import { TimerManager } from '#framework/time/TimerManager';
import { Global } from '#framework/util/Global';
import { longToNumber } from '#framework/util/longToNumber';
import { TimerUtils } from '#framework/util/TimerUtils';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdClientVO, CmdGenderEnum, type CmdPlayerVO } from '#protocol/net';
import { ABTestMgr } from '../abtest/ABTestMgr';
import { LogEvent } from '../log/LogEvent';
import { SdkPlatform, sdkInfoSubmitType } from '../sdk/SdkPlatform';
import { sendPlayerToPlatform } from '../sdk/tellPlatform';
import { AccountManager } from './AccountManager';

/** Type of the statistics report for a new role. */
const NEW_ROLE = 2;
const HEARTBEAT = 30_000;
/**
 * Maximum wait for a response, in milliseconds. If heartbeats take longer, the client reconnects. If only other
 * requests do, they are rejected.
 */
const SILENCE = 2 * HEARTBEAT;

/** The player's session on the game server: login, heartbeat and reconnect. */
export class LoginGameProxy extends BaseProxy {
  static override readonly NAME: string = 'LoginGameProxy';
  declare static readonly re: LoginGameProxy;

  /** Reason code if the server ended the session, else -1. */
  beKickedType = -1;
  private session = '';
  /** Time at which the first unanswered heartbeat was sent, in milliseconds of `clock.real`. */
  private silentSince: number | null = null;

  get sessionId(): string {
    return this.session;
  }

  get beKickedDesc(): string {
    return Language.BeKickedDesc[this.beKickedType] ?? '';
  }

  override clear(): void {
    this.session = '';
    this.beKickedType = -1;
    TimerUtils.timezone = TimerUtils.usualTimezone;
    this.silentSince = null;
    this.stopSyncServerTime();
    ABTestMgr.clear();
  }

  startSyncServerTime(): void {
    clock.real.loop(HEARTBEAT, this, this.sendHeartBeat);
  }

  stopSyncServerTime(): void {
    clock.real.clear(this, this.sendHeartBeat);
  }

  /** Sends a heartbeat in the first frame after the device wakes up, to correct the game's clock. */
  onWake(): void {
    if (clock.real.has(this, this.sendHeartBeat)) clock.real.frameOnce(1, this, this.sendHeartBeat, [], false);
  }

  async sendHeartBeat(): Promise<void> {
    const { netStatus } = SocketMgr.it;
    if (netStatus === ENetStatus.Idle) {
      this.stopSyncServerTime();
      return;
    }
    const { now } = clock.real;
    this.silentSince ??= now;
    if (netStatus === ENetStatus.Open && now - this.silentSince >= SILENCE) {
      this.silentSince = null;
      SocketMgr.it.loseLine();
    }
    await syncServerTime();
    this.silentSince = null;
    SocketMgr.it.forgetLost(SILENCE);
  }

  /** Logs in to the game server. `GlobalData.isNew` stays true if the account has no role there. */
  async sendPlayerLogin(): Promise<void> {
    const clientVO = this.getCmdClientVO();
    LogEvent.loginServerStart();
    LoginLog.info('PlayerLogin', clientVO.serverId);
    const answer = await SocketMgr.it.send(CmdCode.PlayerLogin, { clientVO });
    const { sessionId, serverTime, player } = answer;
    this.session = sessionId;
    TimerManager.instance.syncTime(longToNumber(serverTime));
    if (player) this.enter(player, false);
    AppFacade.it.sendNotification(CmdCode.PlayerLogin, answer);
  }

  /** Creates a role. The server chooses its name. */
  async sendPlayerReg(shareInfo = ''): Promise<void> {
    const clientVO = this.getCmdClientVO();
    const body = { clientVO, gender: CmdGenderEnum.MALE, shareInfo };
    const answer = await SocketMgr.it.send(CmdCode.PlayerReg, body);
    const { sessionId, player } = answer;
    this.session = sessionId;
    if (player) this.enter(player, true);
    AppFacade.it.sendNotification(CmdCode.PlayerReg, answer);
    EventCenter.eventAll(VZNotifyName.SDK_Submit_Player_Data, NEW_ROLE);
  }

  private enter(player: CmdPlayerVO, isNewRole: boolean): void {
    const account = AccountManager.it.getAccountInfo()!;
    GlobalData.player = new PlayerData(player);
    dataHooks.randomEventTime(longToNumber(player.nextRandomTime));
    TimerUtils.openServerTime = longToNumber(player.openServerTime);
    // Check whether the field exists, since 0 is a valid time zone. Without the field, the default time zone stays.
    if (Object.hasOwn(player, 'serverTimezone')) TimerUtils.timezone = player.serverTimezone;
    UserLocalStore.addLoginServerIdList(account.openId, AccountManager.it.getLoginServer()!.id);
    LoginLog.info('player', player.playerId, player.nickname);
    this.reportEntry(isNewRole);
    EventCenter.event(NotifyName.LOAD_OPENING_RES);
    sendPlayerToPlatform();
    void ABTestMgr.userGroup();
    LogEvent.loginServerCompleted(isNewRole ? 2 : 1);
  }

  private reportEntry(isNewRole: boolean): void {
    const platform = SdkPlatform.instance;
    const server = AccountManager.it.getLoginServer();
    platform.submitPlayerData(sdkInfoSubmitType.SelectServer);
    platform.submitPlayerData(sdkInfoSubmitType.SelectRole);
    platform.submitPlayerData(sdkInfoSubmitType.EnterGame);
    platform.enterServer(
      {
        serverId: server?.id ?? 0,
        serverName: server?.name ?? '',
        playerName: GlobalData.player.nickname,
        isNewPlayer: isNewRole ? 1 : 0,
      },
      () => {},
    );
  }

  /** Resumes the session after the connection was lost. */
  sendPlayerReconnect(): Promise<unknown> {
    const place = {
      severIndex: AccountManager.it.getLoginServer()?.id ?? 0,
      playerId: GlobalData.player.playerId,
      sessionId: this.session,
      clientVO: this.getCmdClientVO(),
    };
    // `true` prevents the busy overlay: the player must be able to tap the reconnect dialog.
    return SocketMgr.it.send(CmdCode.PlayerReconnect, place, true);
  }

  forgetSession(): void {
    this.session = '';
  }

  getCmdClientVO(): MessageBody<CmdClientVO> {
    const account = AccountManager.it.getAccountInfo();
    const device = LogEvent.getDeviceParams();
    const { partitionKey, smallChannelSimpleName, channelPackCode } = GameConfig.gameConfig();
    const window = WindowMgr.ins();
    if (!LogEvent.sessionId) LogEvent.generateSessionId();
    return {
      gameName: window.gameName,
      packageName: window.regPackageName,
      curVersion: String(GameConfig.upgradeConfig().verCode ?? ''),
      mac: '',
      bigChannel: partitionKey ?? '',
      smallChannel: smallChannelSimpleName ?? '',
      smallChannelPack: channelPackCode ?? '',
      networkType: account?.netType,
      browserType: browserType(),
      phoneModel: account?.phoneType,
      phoneImei: account?.limei,
      phoneNumber: account?.phoneNumber,
      sourcetype: '',
      serverId: AccountManager.it.getLoginServer()?.id,
      userType: account?.userType,
      openId: account?.openId,
      sign: account?.serverSign,
      loginCheckTime: account?.loginCheckTime,
      phonePlatform: Global.platformName,
      deviceId: account?.deviceId,
      token: device.pushToken,
      clientPkgVer: device.versionName,
      clientPkgVerNum: device.versionCode,
      clientResVer: GameConfig.VersionName,
      clientResVerNum: String(GameConfig.VersionCode),
      sessionId: LogEvent.sessionId,
    };
  }
}

/**
 * Words in the user agent, with the browser name that the server expects. The last match wins, because most user agents
 * also contain the names of other browsers.
 */
const BROWSERS = [
  ['Firefox', 'fireFox'],
  ['Safari', 'safari'],
  ['Edg', 'edge'],
  ['Trident', 'ie'],
  ['QQBrowser', 'qq'],
] as const;

function browserType(): string {
  const { userAgent = '' } = globalThis.navigator ?? {};
  return BROWSERS.findLast(([word]) => userAgent.includes(word))?.[1] ?? 'native';
}
