import { ProductCode } from '../constants';
import { SysLog } from '../log/loggers';
import { Global } from '../util/Global';
import { toBoolean } from '../util/toBoolean';
import { deployments, type WebsiteType } from './deployments';

type Setting = string | number | undefined;

/** Configuration of an edition (a release for one region or platform), as the configuration service sends it. */
export interface EditionConfig {
  bridgeUrl?: string;
  iapProduceIdsUrl?: string;
  audit?: boolean;
  gameAuditServerIds?: string;
  newHouTaiServiceUrl?: string;
  /** Path of the server list. "%s" stands for `partitionKey`, the operator's name for this edition. */
  partitionUrl?: string;
  partitionKey?: string;
  noticeUrl?: string;
  checkUserLoginUrl?: string;
  registerUrl?: string;
  loginUrl?: string;
  smallChannelSimpleName?: string;
  channelPackCode?: string;
  channelName?: string;
  productCode?: string;
  userType?: string;
  isOpenRecharge?: Setting | boolean;
  payReason?: string;
  isFlumeOpen?: Setting;
  payCheckCallUrl?: string;
  sandboxEnable?: Setting | boolean;
  channelJsonConfigs?: ChannelSettings;
}

/** Settings of a distribution channel, such as an app store: customer service, logos and optional features. */
export interface ChannelSettings {
  flumeServer?: string;
  fraudKey?: string;
  logoDict?: string;
  isbnDict?: string;
  openRegister?: Setting;
  /** JSON list of texts that the loading bar shows. */
  loading_story?: string;
  kefuUrl?: string;
  weiBoUrl?: string;
  isOpenAD?: Setting;
  vipCustomerRecharge?: Setting;
  vipCustomerServers?: string;
  vipCustomerChannel?: string;
  vipCustomerPackage?: string;
  serviceQQGroup?: string;
}

export interface UpgradeConfig {
  verName?: string;
  verCode?: Setting;
  fullPackageUrl?: string;
  lowestAppUpdate?: { verName?: string; verCode?: Setting };
}

/** Configuration from the server: settings of this edition, and update information for the native app. */
export interface GameConfigInfo {
  gameConfig?: EditionConfig;
  resourcesUpdateConfig?: UpgradeConfig;
}

/** Response of the configuration service. Some versions wrap the configuration in `resourcesUpdateConfigV3`. */
export type GameConfigReply = GameConfigInfo & { readonly resourcesUpdateConfigV3?: GameConfigInfo };

/** Version and edition of this build, and the URLs of its services. */
export class GameConfig {
  static readonly VersionName = '4.17.2';
  static readonly VersionCode = 69107;

  static websiteType: WebsiteType = 'internal';
  /** Whether the page was loaded over HTTPS. The game's socket then uses "wss:". */
  static isWss = false;
  static channelPackage = 'uccs01';
  static smallChannelSimpleName = 'uccs01';
  /** Whether notices may roll across the screen. Always true at present. */
  static enableNotice = true;

  // Values that `getGameUrl` takes from the deployment
  static urls: { readonly gameConfigUrl: string } | null = null;
  static abTestUserGroupUrl = '';
  static abTestUserActionUrl = '';
  static logCollector: readonly string[] = [];

  // Values that `parseConfig` reads from the edition configuration
  static gameConfigInfo: GameConfigInfo | null = null;
  static payChargingUrl = '';
  static playerNameUrl = '';
  static abTestConfigUrl = '';
  static wordCheckUrl = '';
  static isAudit = false;
  static gameAuditServerIds = '';
  static serviceUrl = '';
  static partitionUrl = '';
  static partitionKey = '';
  static noticeUrl = '';
  static rollUrl = '';
  static checkUserLoginUrl = '';
  static logUrl = '';
  /** Comma-separated words that mark a private message as possible fraud. */
  static fraudKey = '';
  static logoDict: Readonly<Record<string, string>> = {};
  static isbnDict: Readonly<Record<string, string>> = {};
  static openRegister = false;

  /** URL of this edition's configuration file. The first call also sets the URLs for logs and A/B tests. */
  static getGameUrl(params: { readonly params?: string | undefined } = {}): { readonly gameConfigUrl: string } {
    if (GameConfig.urls) return GameConfig.urls;
    const { host, folder, configPath = '/infocenter/static3/', ...site } = deployments[GameConfig.websiteType];
    ProductCode.productCode = site.productCode ?? ProductCode.productCode;
    GameConfig.channelPackage = isFileName(params.params) ? params.params : site.channelPackage;
    GameConfig.logCollector = site.logs;
    if (site.abTest) {
      GameConfig.abTestUserGroupUrl = `${host}/data4game/abTest/userGroup`;
      GameConfig.abTestUserActionUrl = `${host}/data4game/abTest/userAction`;
    }
    const version = folder === 'version' ? GameConfig.VersionName : folder;
    const path = `${ProductCode.productCode}/upgrade/json/${version}/${GameConfig.channelPackage}.json`;
    GameConfig.urls = { gameConfigUrl: host + configPath + path };
    if (GameConfig.websiteType === 'release') SysLog.info('>>>', GameConfig.urls.gameConfigUrl);
    return GameConfig.urls;
  }

  static getHouTaiGameConfigUrl(versionName?: string): string {
    const { gameConfigUrl } = GameConfig.getGameUrl();
    return versionName ? `${gameConfigUrl}?app_ver_name=V${versionName}` : gameConfigUrl;
  }

  static isGetConfig(): boolean {
    return GameConfig.gameConfigInfo !== null;
  }

  static gameConfig(): EditionConfig {
    return GameConfig.gameConfigInfo?.gameConfig ?? {};
  }

  static upgradeConfig(): UpgradeConfig {
    return GameConfig.gameConfigInfo?.resourcesUpdateConfig ?? {};
  }

  static parseConfig(reply: GameConfigReply): void {
    GameConfig.gameConfigInfo = reply.resourcesUpdateConfigV3 ?? reply;
    const config = GameConfig.gameConfig();
    const channel = config.channelJsonConfigs ?? {};
    const { bridgeUrl: bridge, noticeUrl = '' } = config;
    if (bridge) {
      GameConfig.payChargingUrl = bridge + (config.iapProduceIdsUrl ?? '');
      GameConfig.playerNameUrl = `${bridge}/player/list.do`;
      GameConfig.abTestConfigUrl = `${bridge}/abTest/loadABTestConfig.do`;
      GameConfig.wordCheckUrl = `${bridge}/prohibited_words/check.do`;
    }
    GameConfig.isAudit = Boolean(config.audit);
    GameConfig.gameAuditServerIds = config.gameAuditServerIds ?? '';
    GameConfig.serviceUrl = config.newHouTaiServiceUrl ?? '';
    GameConfig.partitionUrl = config.partitionUrl ?? '';
    GameConfig.partitionKey = config.partitionKey ?? '';
    GameConfig.noticeUrl = noticeUrl;
    GameConfig.rollUrl = `${noticeUrl}?`;
    GameConfig.checkUserLoginUrl = config.checkUserLoginUrl ?? '';
    GameConfig.smallChannelSimpleName = config.smallChannelSimpleName ?? GameConfig.smallChannelSimpleName;
    GameConfig.logUrl = channel.flumeServer ?? '';
    GameConfig.fraudKey = channel.fraudKey ?? '';
    GameConfig.logoDict = readRecord(channel.logoDict);
    GameConfig.isbnDict = readRecord(channel.isbnDict);
    GameConfig.openRegister = String(channel.openRegister) === '1';
    Global.isAudit = GameConfig.isAudit;
    Global.isOpenRecharge = toBoolean(config.isOpenRecharge);
    Global.payReason = config.payReason ?? '';
    Global.isFlumeOpen = String(config.isFlumeOpen) !== '0';
  }

  /** URL of the list of game servers for a player's account. */
  static getParttitionUrl(userType: string, openId: string): string {
    const path = GameConfig.partitionUrl.replace('%s', () => GameConfig.partitionKey);
    const account = [userType, openId].map(encodeURIComponent).join('__');
    const audit = GameConfig.isAudit && GameConfig.gameAuditServerIds;
    const servers = audit ? `&server_id=${audit}` : '';
    return `${GameConfig.serviceUrl}${path}?account=${account}&client_version=${GameConfig.VersionCode}${servers}`;
  }

  /** URL from which the native shell downloads the latest version of the whole app. */
  static getUpdateUrl(): string {
    const { fullPackageUrl = '', lowestAppUpdate } = GameConfig.upgradeConfig();
    const { partitionKey, smallChannelSimpleName, channelPackCode } = GameConfig.gameConfig();
    const places = {
      bigChannel: partitionKey,
      smallChannel: smallChannelSimpleName,
      channel: channelPackCode,
      curVersion: lowestAppUpdate?.verName,
    };
    const url = Object.entries(places).reduce(
      (text, [place, value]) => text.replace(`{${place}}`, () => value ?? ''),
      fullPackageUrl,
    );
    SysLog.info('UpdateUrl====', url);
    return url;
  }
}

/**
 * Whether a text is a plain file name. The page address may select a configuration file, but must not lead to another
 * folder.
 */
function isFileName(text: string | undefined): text is string {
  return !!text && /^[\w.-]+$/.test(text) && !text.includes('..');
}

function readRecord(json: string | undefined): Readonly<Record<string, string>> {
  try {
    return (json && JSON.parse(json)) || {};
  } catch {
    return {};
  }
}
