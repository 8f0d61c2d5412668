import { RefLoader } from '#data/ref/RefLoader';
import { loader } from '#engine/load/Loader';
import { AssetConfig } from '#framework/assets/AssetConfig';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { fetchLetters } from '#framework/assets/fetchLetters';
import { host } from '#framework/config/host';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { alwaysNewUrl } from '#framework/config/query';
import { settings } from '#framework/config/settings';
import { WindowMgr } from '#framework/config/WindowMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { EVZFnId } from '#framework/jump/fnIds';
import { SysLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { Global } from '#framework/util/Global';
import { loadSurely } from '#framework/util/load';
import { LayerManager } from '#framework/view/LayerManager';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { safeArea } from '#framework/view/safeArea';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView } from '#framework/view/viewSources';
import { fetchAhead } from '#kit/assets/fetchAhead';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { SpineManager } from '#kit/figure/SpineManager';
import { MusicManager } from '#kit/sound/MusicManager';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { LangMgr } from '#platform/edition/LangMgr';
import { platformHooks } from '#platform/hooks';
import { LogEvent } from '#platform/log/LogEvent';
import { loadFonts } from '#platform/procedure/LoadManager';
import { SdkUtils } from '#platform/sdk/SdkUtils';
import { fillHooks } from './fillHooks';
import { firstScreen } from './firstScreen';
import { loginPart } from './loginPart';
import { keepPlaces, plugIn } from './registry';

/** What the address and the host say: before anything is drawn. */
export function readLaunch(): void {
  LaunchConfig.init();
  SdkUtils.init();
  fitSafeArea();
  void WindowMgr.ins().urlParams;
  LangMgr.it.init();
}

/** Shells and hosts tell what the device covers; nothing lies over a plain page. */
function fitSafeArea(): void {
  const { platform, topHeight, deviceTopHeight, ctrlBtnHeight, bottomHeight } = LaunchConfig.deviceInfo;
  // Some shells say no more of the device than this.
  safeArea.top = Number(deviceTopHeight) || 0;
  if (platform === 'web') return;
  const menu = Number(ctrlBtnHeight ?? 0);
  safeArea.top = Math.max(Number(topHeight), safeArea.top);
  safeArea.ctrlBtn = menu;
  safeArea.bottom = Number(bottomHeight) || 0;
  // The host's menu lies over the end of every top bar. Its lengths are the device's own points.
  const { screenWidth } = Global.wxSystemInfo ?? {};
  if (screenWidth) safeArea.top = (Math.max(safeArea.top, menu) * ScreenAdapter.designW) / Number(screenWidth);
}

export type StartOptions = Pick<typeof settings, 'isPlainLogin'>;

/** From a running engine to the login window. Rejects when the page lacks its resources. */
export async function startGame({ isPlainLogin }: StartOptions = settings): Promise<void> {
  beginStart();
  await SdkUtils.initBasePath();
  await loadVersions();
  SdkUtils.showPreLoadingBg();
  // All at once, though they are used one after the other. Those of a released game would wait for the index of all
  // atlases, and then for each other.
  for (const path of AssetConfig.FIRST_PICTURES) if (loader.versions[path]) loader.load(path);
  loader.load(AssetConfig.JSON_FILECONFIG);
  void RefLoader.it.loadPreRef();
  void loadFonts();
  await loadAtlases();
  await plugInLogin();
  if (isPlainLogin) (await import('#platform/plainLogin/plainLogin')).choosePlainLogin();
  openLayers();
  openLogin();
}

// The steps, which testers also take one by one

export function beginStart(): void {
  fillHooks();
  BeMgr.it.init();
  AutoAssetMgr.it.init();
  AutoAssetMgr.it.memoryMode = Boolean(LaunchConfig.url.memory);
  SpineManager.autoReleaseRes(true);
  Http.init();
  LogEvent.deviceActivation();
  LogEvent.engineInit();
}

let manifest = '';

/** Everything waits for the manifest: it comes while the screen opens, which takes a slow phone a second. */
export function askForVersions(): void {
  // Hosts of mini-games have yet to say where it lies.
  if (host.isMiniGame) return;
  manifest = alwaysNewUrl(AssetConfig.JSON_VERSION);
  loader.load(manifest);
}

async function loadVersions(): Promise<void> {
  const path = manifest || alwaysNewUrl(AssetConfig.JSON_VERSION);
  const versions = await loadSurely(path);
  loader.clear(path);
  if (!versions) throw new Error(MISSING);
  loader.versions = versions;
  await LangMgr.it.setLangResCfg();
}

export async function loadAtlases(): Promise<void> {
  const atlases = await loadSurely(AssetConfig.JSON_FILECONFIG);
  loader.clear(AssetConfig.JSON_FILECONFIG);
  if (!atlases) throw new Error(MISSING);
  loader.useAtlasIndex(atlases);
  loader.missingPicture = 'ui/kit/missing.png';
  SysLog.info('[startup] init complete');
  LogEvent.engineInitComplete();
}

/** With what the login shows and writes. */
export async function plugInLogin(): Promise<void> {
  keepPlaces();
  plugIn(loginPart);
  await Promise.all([RefLoader.it.loadPreRef(), loadFonts()]);
  // The letters of the first screen come with its pictures, not once it is drawn.
  fetchLetters('用');
}

export function openLayers(): void {
  LayerMgr.it.init();
  LayerManager.init(LayerMgr.it.container);
  LayerMgr.it.fillWithImage();
  ViewMgr.it.init();
  MusicManager.init();
  EffectHelper.init();
}

export function openLogin(): void {
  let features: Promise<void> | null = null;
  const load = (): Promise<void> => {
    features ??= loadFeatures().catch((error) => {
      features = null;
      throw error;
    });
    return features;
  };
  platformHooks.featuresReady = load;
  // The login window gets its pictures and letters before the features come, unless somebody asks for these.
  MusicManager.ins().comesAfter(firstScreen().then(load));
  AppFacade.it.sendJumpByFnId(EVZFnId.Login);
}

const MISSING = 'The index of the resources is missing.';

const FIRST_VIEW = 'MainCityView';
/** It lies in the atlas of what the street shows. */
const BUTTON = 'ui/kit/buttonGreen.png';

/** What the line lost comes once that is back. */
const surely = <T>(bring: () => Promise<T>, tries = 5): Promise<T> =>
  bring().catch(async (error) => {
    if (tries === 0) throw error;
    await loadSurely(alwaysNewUrl(AssetConfig.JSON_VERSION));
    return surely(bring, tries - 1);
  });

async function bringFirstView(): Promise<void> {
  if (!(await loadView(FIRST_VIEW, true))) throw new Error(`${FIRST_VIEW} is missing`);
}

async function loadFeatures(): Promise<void> {
  const coming = surely(() => import('./featurePart'));
  // The letters of what follows, and of the words for a lost line: by then none could be fetched.
  fetchLetters('伙');
  const { plugInFeatures } = await coming;
  plugInFeatures();
  // She shall not stand before an empty screen once she is in.
  await surely(bringFirstView).catch(() => {});
  // While she types, the line has nothing else to do.
  fetchAhead([BUTTON]);
  void RefLoader.it.loadRef();
}
