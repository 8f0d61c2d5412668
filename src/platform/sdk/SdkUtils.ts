import { loader } from '#engine/load/Loader';
import { stage } from '#engine/Stage';
import { Image } from '#engine/ui/Image';
import { buildSettings } from '#framework/config/buildSettings';
import { GameConfig, type GameConfigReply } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { type MiniGame, miniGames } from '#framework/config/miniGames';
import { serialize } from '#framework/config/query';
import { WindowMgr } from '#framework/config/WindowMgr';
import { PlatformType } from '#framework/enums/platform';
import { AssetsLog, NetLog, SysLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { pause } from '#framework/time/pause';
import { Global } from '#framework/util/Global';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import type { MiniGameHost, SystemInformation } from './MiniGameHost';
import { SdkForNative } from './SdkForNative';
import { SdkForTest } from './SdkForTest';
import { SdkForWx } from './SdkForWx';
import { SdkPlatform } from './SdkPlatform';

const ASK_AGAIN = 1_000;
/** A safe area that is higher than a status bar means a notch. `MARGIN` is added below the notch and the menu. */
const BAR_HEIGHT = 20;
const MARGIN = 10;
/** Actual notch heights of phone models that report a wrong height. */
const NOTCHES: Readonly<Record<string, number>> = { 'ANE-AL00': 40 };

export class SdkUtils {
  /** Name of the mini game that this build is for. */
  static readonly INIT_SDK_NAME: string = buildSettings.miniGame.name;
  static basePath = '';
  static basePathAudit = '';
  static preLoadingBg: Image | null = null;

  /** Detects where the game runs and selects the platform layer. Call it once, before anything uses the platform. */
  static init(): void {
    const { WxSDK, nativeRuntime } = globalThis;
    host.isMiniGame = !!WxSDK;
    host.isNative = !WxSDK && !!nativeRuntime;
    if (WxSDK) {
      SdkUtils.initMiniGame(WxSDK);
      return;
    }
    const { native, deviceTopHeight = '0' } = LaunchConfig.url;
    SdkPlatform.isNative = host.isNative && !!native;
    SdkPlatform.instance = SdkPlatform.isNative ? new SdkForNative() : new SdkForTest();
    if (host.isNative) LaunchConfig.deviceInfo.deviceTopHeight = deviceTopHeight;
  }

  /** Purchases are hidden in the mini game on iOS during a review. */
  static get hideRecharge(): boolean {
    return host.isMiniGame && Global.platformName === PlatformType.IOS && Global.isAudit;
  }

  private static initMiniGame(sdk: MiniGameHost): void {
    sdk.keepScreenOn();
    sdk.onMemoryWarning((level) => stage.event('onMemoryWarning', level));
    SdkPlatform.instance = new SdkForWx(sdk);
    const game: MiniGame = miniGames[SdkUtils.INIT_SDK_NAME] ?? { basePath: '' };
    SdkUtils.basePath = game.basePath;
    SdkUtils.basePathAudit = game.basePathAudit ?? '';
    Global.WxWsProtocol = game.scheme ?? 'wss';
    const device = sdk.getSystemInfo();
    Global.wxSystemInfo = { ...device };
    const query = {
      param: 1,
      params: game.packageName ?? '',
      versionName: '4.17.0',
      versionCode: '67759',
      from: SdkUtils.INIT_SDK_NAME,
      appName: game.appName ?? '',
      packageName: game.packageName ?? '',
      deviceParams: JSON.stringify(coveredHeights(device)),
    };
    // Add the parameters of the page address: in tests, a browser page simulates the host.
    const more = globalThis.location?.search.replace('?', '&') ?? '';
    const address = `${game.basePath}index.html?${serialize(query)}${more}`;
    WindowMgr.ins().url = address;
    LaunchConfig.init(address);
    const { model = '', brand = '', system = '', screenWidth, screenHeight } = device;
    Object.assign(LaunchConfig.deviceInfo, {
      model,
      manufacturer: brand,
      os_version: system,
      resolution: `${screenWidth}*${screenHeight}`,
    });
    void WindowMgr.ins().urlParams;
    Global.platformName = platformOf(device) ?? Global.platformName;
    for (const logger of [NetLog, AssetsLog]) logger.setLevel('warn');
  }

  /** Selects the mini game's resource folder. There is a separate folder for the review before publication. */
  static async initBasePath(): Promise<void> {
    if (!host.isMiniGame) return;
    const reply = await firstConfiguration();
    Global.gameConfigDataTemp = reply;
    const { gameConfig } = reply.resourcesUpdateConfigV3 ?? reply;
    loader.basePath = gameConfig?.audit ? SdkUtils.basePathAudit : SdkUtils.basePath;
  }

  /** Shows the login picture between the host's loading screen and the login view. */
  static showPreLoadingBg(): void {
    if (!host.isMiniGame) return;
    const picture = stage.addChildAt(new Image(), 0);
    picture.skin = 'ui/kit/scene/login.png';
    picture.size(750, 1670).scale(ScreenAdapter.adaptScreenScale);
    picture.centerX = 0;
    picture.centerY = 0;
    SdkUtils.preLoadingBg = picture;
  }

  static removePreLoadingBg(): void {
    SdkUtils.preLoadingBg?.destroy();
    SdkUtils.preLoadingBg = null;
    globalThis.WxSDK?.hideWxLoading();
  }
}

/** Heights that the notch and the host's menu cover at the top of the screen, as text for the launch parameters. */
export function coveredHeights({ safeArea, memberButton, model = '' }: SystemInformation) {
  const notch = safeArea?.top ?? 0;
  return {
    topHeight: String(notch > BAR_HEIGHT ? (NOTCHES[model] ?? notch) + MARGIN : 0),
    ctrlBtnHeight: String(memberButton ? memberButton.bottom + MARGIN : 0),
  };
}

const SYSTEMS: readonly string[] = [PlatformType.IOS, PlatformType.ANDROID, PlatformType.MAC, PlatformType.WIN];

function platformOf({ platform = '' }: SystemInformation): string | undefined {
  const name = platform.toLowerCase();
  if (SYSTEMS.includes(name)) return name;
  SysLog.warn('unknown platform:', platform);
  return undefined;
}

async function firstConfiguration(): Promise<GameConfigReply> {
  const url = GameConfig.getHouTaiGameConfigUrl(WindowMgr.ins().urlParams.versionName);
  for (;;) {
    const reply = await Http.post<GameConfigReply | undefined>(url).catch(() => undefined);
    if (reply) return reply;
    await pause(ASK_AGAIN);
  }
}
