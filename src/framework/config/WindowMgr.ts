import { BaseManager } from '../BaseManager';
import { LOG_MGR_TYPE, LogMgr, SysLog } from '../log/loggers';
import { Global } from '../util/Global';
import { deployments, websiteTypeOf } from './deployments';
import { GameConfig } from './GameConfig';
import { appTypeOf, host, platformNameOf } from './host';
import { type Params, placeOf, readQuery } from './query';

/** The address that started the client: it decides the deployment and carries the launch parameters. */
export class WindowMgr extends BaseManager {
  /** A mini-game host has no page address, so `SdkUtils` sets one. */
  url = globalThis.location?.href ?? '';
  private params: Params | null = null;

  get urlParams(): Params {
    this.params ??= this.read();
    return this.params;
  }

  updateUrlParams(address: string): void {
    Object.assign(this.urlParams, readQuery(address));
  }

  get gameName(): string {
    return this.urlParams.appName ?? '';
  }

  get regPackageName(): string {
    return this.urlParams.packageName ?? '';
  }

  private read(): Params {
    const { url } = this;
    const params = readQuery(url);
    const place = placeOf(url);
    GameConfig.websiteType = websiteTypeOf(place);
    GameConfig.isWss = place.includes('https');
    Global.isLocal = GameConfig.websiteType === 'internal' && Boolean(params.local);
    const { encryptedFor } = deployments[GameConfig.websiteType];
    Global.isEncrypt = encryptedFor !== undefined && place.includes(encryptedFor);
    Global.appType = appTypeOf(host);
    Global.platformName = platformNameOf(globalThis.navigator?.userAgent ?? '');
    Global.isSimulator = params.isSimulator === '1';
    Global.fzFontName = params.fzFontName ?? '';
    if (params.assetsLog === '1') LogMgr.enableOneLog(LOG_MGR_TYPE.ASSETS);
    // Log the names only: some values are credentials.
    SysLog.info('启动参数:', Object.keys(params).join());
    return params;
  }
}
