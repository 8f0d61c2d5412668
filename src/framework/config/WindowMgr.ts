import { BaseManager } from '../BaseManager';
import { LOG_MGR_TYPE, LogMgr, SysLog } from '../log/loggers';
import { Global } from '../util/Global';
import { deployments, detectWebsiteType } from './deployments';
import { GameConfig } from './GameConfig';
import { appTypeOf, detectPlatformName, host } from './host';
import { parseQuery, type QueryParams, stripQuery } from './query';

/** Reads the deployment and the launch parameters from the URL that started the client. */
export class WindowMgr extends BaseManager {
  /** URL that started the client. A mini-game host has no page URL, so `SdkUtils` sets this value there. */
  url = globalThis.location?.href ?? '';
  private params: QueryParams | null = null;

  get urlParams(): QueryParams {
    this.params ??= this.read();
    return this.params;
  }

  updateUrlParams(address: string): void {
    Object.assign(this.urlParams, parseQuery(address));
  }

  get gameName(): string {
    return this.urlParams.appName ?? '';
  }

  get regPackageName(): string {
    return this.urlParams.packageName ?? '';
  }

  private read(): QueryParams {
    const { url } = this;
    const params = parseQuery(url);
    const place = stripQuery(url);
    GameConfig.websiteType = detectWebsiteType(place);
    GameConfig.isWss = place.includes('https');
    Global.isLocal = GameConfig.websiteType === 'internal' && Boolean(params.local);
    const { encryptedFor } = deployments[GameConfig.websiteType];
    Global.isEncrypt = encryptedFor !== undefined && place.includes(encryptedFor);
    Global.appType = appTypeOf(host);
    Global.platformName = detectPlatformName(globalThis.navigator?.userAgent ?? '');
    Global.isSimulator = params.isSimulator === '1';
    Global.fzFontName = params.fzFontName ?? '';
    if (params.assetsLog === '1') LogMgr.enableOneLog(LOG_MGR_TYPE.ASSETS);
    // Log the names only: some values are credentials.
    SysLog.info('启动参数:', Object.keys(params).join());
    return params;
  }
}
