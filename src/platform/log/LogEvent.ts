import { GlobalData } from '#data/player/GlobalData';
import { GameConfig } from '#framework/config/GameConfig';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { ProductCode } from '#framework/constants';
import { GameLog } from '#framework/log/loggers';
import { Global } from '#framework/util/Global';
import { TimerUtils } from '#framework/util/TimerUtils';
import { setUpEdition } from '../edition/setUp';
import { AccountManager } from '../login/AccountManager';
import { SdkPlatform } from '../sdk/SdkPlatform';
import { type DeviceParams, readDeviceParams } from './deviceParams';
import { FlumeClient } from './FlumeClient';
import { type LogKind, LogVO } from './LogVO';

/** Log event for a step of start-up or login, such as "open_app". Status 0 means that the step failed. */
export interface ClientEvent {
  readonly eventType: string;
  readonly status?: string | number;
  readonly msg?: string;
  readonly open_flag?: number;
}

/** Logger for start-up and login steps, device data and errors. Passes its records to `FlumeClient`. */
export class LogEvent {
  static sessionId = '';
  private static sessionPrefix = '';
  private static sessionNumber = 1;
  private static device: DeviceParams | null = null;
  private static exceptions = 0;

  static getDeviceParams(again = false): DeviceParams {
    if (!LogEvent.device || again) LogEvent.device = readDeviceParams(again);
    return LogEvent.device;
  }

  static generateSessionId(): void {
    LogEvent.sessionPrefix ||= `${LogEvent.getDeviceParams().deviceId}_${Date.now()}_`;
    LogEvent.sessionId = LogEvent.sessionPrefix + LogEvent.sessionNumber++;
  }

  static genUUID(): string {
    return LaunchConfig.generateUUID();
  }

  static send({ eventType, status = '1', msg = '', open_flag = Global.OPEN_FLAG }: ClientEvent): void {
    const account = AccountManager.it.getAccountInfo();
    const ownId = account && !(account.wxOpenId && account.wxOpenId === account.openId) ? `_${account.openId}` : '';
    report('client_event', {
      event_type: eventType,
      ...commonFields(`${userType()}${ownId}`),
      ...versions(),
      ...session(),
      status,
      client_time: clientTime(),
      extra: msg.replaceAll('+', ' '),
      game_name: encodeURI(WindowMgr.ins().gameName),
      package_name: encodeURI(WindowMgr.ins().regPackageName),
      open_flag,
      simulator: simulator(),
    });
  }

  static sendClientEventOpen({ eventType, status = '1', msg = '' }: ClientEvent): void {
    const device = LogEvent.getDeviceParams();
    const account = AccountManager.it.getAccountInfo();
    report('client_event_open', {
      event_type: eventType,
      ...commonFields(`${userType()}${account ? `_${account.openId}` : ''}`),
      version: device.versionName,
      ...versions(),
      ...session(),
      status,
      client_time: clientTime(),
      ...Object.fromEntries(
        DEVICE_FIELDS.map(([field, names, missing = '']) => [
          field,
          names.map((name) => device[name]).find((value) => value != null && value !== '') ?? missing,
        ]),
      ),
      game_name: encodeURI(WindowMgr.ins().gameName),
      open_flag: Global.OPEN_FLAG,
      package_name: encodeURI(WindowMgr.ins().regPackageName),
      extra: msg,
      simulator: simulator(),
    });
  }

  /** Creates a log record of the player's behaviour: the fields that all records have, followed by `fields`. */
  static genTemplateLogVo(kind: LogKind, fields: object): LogVO {
    const { deviceInfo } = LaunchConfig;
    const account = AccountManager.it.getAccountInfo();
    const server = AccountManager.it.getLoginServer();
    const { player } = GlobalData;
    const { channel, device_id, server_id, player_id, ip } = commonFields('');
    return Object.assign(new LogVO(kind), {
      device_id,
      channel,
      ...versions(),
      model: deviceInfo.model,
      manufacturer: deviceInfo.manufacturer,
      os_version: deviceInfo.os_version,
      resolution: deviceInfo.resolution,
      server_id,
      ls_open_time: server ? TimerUtils.timeFormat(server.openTime) : '',
      player_id,
      reg_time: player.registerTime ? TimerUtils.timeFormat(player.registerTime) : '',
      ip,
      network_status: '1',
      client_time: clientTime(),
      platform: Global.platformName,
      app_type: Global.appType,
      session_id: LogEvent.sessionId,
      account_id: `${userType()}${account && Global.isSdkLogin ? `_${account.openId}` : ''}`,
      app_account_id: account?.wxOpenId ?? '',
      simulator: simulator(),
      ...fields,
    });
  }

  /** Reports an error to the log collector. Never throws, because a failed report must not cause another error. */
  static logException(message: unknown, line = 1, method = '{}', extra = '{}'): void {
    try {
      const account = AccountManager.it.getAccountInfo();
      const server = AccountManager.it.getLoginServer();
      const device = LogEvent.getDeviceParams();
      const time = TimerUtils.serverTimeYmd;
      report('exception', {
        logTime: time,
        receiverTime: time,
        logName: 'exception',
        product_code: ProductCode.productCode,
        server_type: 'client',
        server_name: Global.platformName,
        machine_name: device.deviceId,
        case_name: server ? `${server.id}-${encodeURI(server.name)}` : '',
        ip: SdkPlatform.isNative ? (account?.ip ?? '') : (globalThis.location?.hostname ?? ''),
        id: String(++LogEvent.exceptions),
        class_name: '',
        method_name: method,
        line_number: line,
        protocol: '',
        version: String(GameConfig.VersionCode),
        message: encodeURI(String(message).replaceAll('+', ' ').replace(/\r?\n/g, '<br/>')),
        player_id: GlobalData.player.playerId,
        device_id: device.deviceId,
        account_id: account?.openId ?? '',
        reg_channel_name: '',
        cur_channel_name: GameConfig.channelPackage,
        server_id: server?.id ?? 0,
        extra,
        client_version: String(GameConfig.VersionCode),
        product_version: GameConfig.VersionName,
      });
    } catch (error) {
      GameLog.error('exception report', error);
    }
  }

  static deviceActivation(): void {
    setUpEdition();
    milestone('open_app', true, openFlag());
  }
  static engineInit = (): void => milestone('engine_init_pre');
  static engineInitComplete = (): void => milestone('engine_init_completed');
  static sdkInitStart = (): void => milestone('sdk_init_pre');
  static sdkInitCompleted = (ok: boolean, msg?: string): void => milestone('sdk_init_completed', ok, msg);
  static sendClientEventOpenAfterInit(): void {
    LogEvent.sendClientEventOpen({ eventType: 'sdk_init_completed', msg: openFlag() });
  }
  static getGameConfigJsonStart = (attempts: number): void => milestone('get_game_cfg_pre', true, String(attempts));
  static getGameConfigJsonCompleted = (): void => milestone('get_game_cfg_completed');
  static SDKLoginStart = (): void => milestone('sdk_login_pre');
  static SDKLoginCompleted = (ok: boolean, msg: string): void => milestone('sdk_login_completed', ok, msg);
  static loginCheckStart = (): void => milestone('login_check_pre');
  static loginCheckCompleted = (ok: boolean, msg?: string): void => milestone('login_check_complete', ok, msg);
  static getServerListStart = (): void => milestone('get_server_list_pre');
  static getServerListCompleted = (): void => milestone('get_server_list_completed');
  static getLoginServerStart = (): void => milestone('get_login_server_pre');
  static getLoginServerCompleted = (): void => milestone('get_login_server_completed');
  static getLoginServerListCompleted = (): void => milestone('get_login_server_list_completed');
  static clickStartGame = (msg?: string): void => milestone('click_startgame', true, msg);
  static loadingPre = (): void => milestone('loading_pre');
  static loadingCompleted = (): void => milestone('loading_completed');
  static connectSocketStart = (): void => milestone('connect_socket_pre');
  static connectSocketCompleted = (ok: boolean, msg?: string): void => milestone('connect_socket_complete', ok, msg);
  static loginServerStart = (): void => milestone('login_server_pre');
  /** Logs that the player has logged in to the game server. `how`: 1 = with an existing role, 2 = with a new role. */
  static loginServerCompleted(how: 1 | 2): void {
    LogEvent.send({ eventType: 'login_server_complete', status: how });
  }
  static plotAniStart1 = (): void => milestone('1_plotani_start');
  static plotAniCompleted1 = (): void => milestone('1_plotani_completed');
  static refreshGame = (): void => milestone('refresh_game');
}

function milestone(eventType: string, ok = true, msg = ''): void {
  LogEvent.send({ eventType, status: ok ? '1' : '0', msg });
}

function report(kind: LogKind, fields: object): void {
  FlumeClient.append(Object.assign(new LogVO(kind), fields));
}

const openFlag = (): string => JSON.stringify({ open_flag: Global.OPEN_FLAG });
const userType = (): string => String(GameConfig.gameConfig().userType ?? '');
const clientTime = (): string => TimerUtils.formatDateForLog('yyyy-MM-dd hh:mm:ss.S');
const simulator = (): string => (Global.isSimulator ? '1' : '0');

function commonFields(accountId: string) {
  const device = LogEvent.getDeviceParams();
  return {
    server_id: String(AccountManager.it.getLoginServer()?.id ?? ''),
    channel: GameConfig.channelPackage,
    device_id: device.deviceId,
    account_id: accountId,
    player_id: String(GlobalData.player.playerId || ''),
    ip: device.ip,
  };
}

function versions() {
  const device = LogEvent.getDeviceParams();
  const { serverVersion, serverVersionNum } = GlobalData.player.vo;
  return {
    client_pkg_ver: device.versionName,
    client_pkg_ver_num: device.versionCode,
    client_res_ver: GameConfig.VersionName,
    client_res_ver_num: String(GameConfig.VersionCode),
    server_ver: serverVersion,
    server_ver_num: serverVersionNum,
  };
}

function session() {
  if (!LogEvent.sessionId) LogEvent.generateSessionId();
  return {
    session_id: LogEvent.sessionId,
    platform: Global.platformName,
    app_type: Global.appType,
    app_account_id: AccountManager.it.getAccountInfo()?.wxOpenId ?? '',
    network_status: '1',
  };
}

/**
 * Device data for the log. Each entry: log field, names of the device parameters that may contain the value, default
 * value.
 */
const DEVICE_FIELDS: readonly (readonly [string, readonly string[], string?])[] = [
  ['user_agent', ['userAgent']],
  ['model', ['model']],
  ['manufacturer', ['manufacturer']],
  ['os_version', ['os_version']],
  ['provider', ['provider']],
  ['network_type', ['networkType', 'network_type']],
  ['mac', ['mac']],
  ['imei', ['imei']],
  ['serial_num', ['serialNumber']],
  ['android_id', ['androidID', 'android_id']],
  ['idfa', ['IDFA']],
  ['total_mem', ['total_mem']],
  ['available_mem', ['available_mem']],
  ['total_space', ['totalInternalBlockSize'], '0'],
  ['available_space', ['availableInternalBlockSize'], '0'],
  ['sdcard', ['sdcard']],
  ['total_sd_space', ['totalSDCardBlockSize'], '0'],
  ['available_sd_space', ['availableSDCardBlockSize'], '0'],
  ['resolution', ['resolution']],
];
