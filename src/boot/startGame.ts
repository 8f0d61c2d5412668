import { RefLoader } from '#data/ref/RefLoader';
import { loader } from '#engine/load/Loader';
import { AssetConfig } from '#framework/assets/AssetConfig';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { fetchLetters } from '#framework/assets/fetchLetters';
import { buildSettings } from '#framework/config/buildSettings';
import { host } from '#framework/config/host';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { alwaysNewUrl } from '#framework/config/query';
import { WindowMgr } from '#framework/config/WindowMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { EVZFnId } from '#framework/jump/fnIds';
import { SysLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { Global } from '#framework/util/Global';
import { loadWithRetry } from '#framework/util/load';
import { LayerManager } from '#framework/view/LayerManager';
import { LayerMgr } from '#framework/view/LayerMgr';
import { ScreenAdapter } from '#framework/view/ScreenAdapter';
import { safeArea } from '#framework/view/safeArea';
import { ViewMgr } from '#framework/view/ViewMgr';
import { loadView } from '#framework/view/viewSources';
import { preloadPictures } from '#kit/assets/preloadPictures';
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
import { loginFeature } from './loginFeature';
import { registerFeature, registerPlaceholders } from './registry';
import { waitForFirstScreen } from './waitForFirstScreen';

/** Reads the launch parameters from the page's URL and from the host app. Must run before anything is drawn. */
export function readLaunchParams(): void {
  LaunchConfig.init();
  SdkUtils.init();
  fitSafeArea();
  void WindowMgr.ins().urlParams;
  LangMgr.it.init();
}

/** Stores the height of the areas at the top and bottom of the screen that the device or the host app covers. */
function fitSafeArea(): void {
  const { platform, topHeight, deviceTopHeight, ctrlBtnHeight, bottomHeight } = LaunchConfig.deviceInfo;
  // Set this before `platform` is checked: native shells that send only `deviceTopHeight` count as 'web'.
  safeArea.top = Number(deviceTopHeight) || 0;
  if (platform === 'web') return;
  const menu = Number(ctrlBtnHeight ?? 0);
  safeArea.top = Math.max(Number(topHeight), safeArea.top);
  safeArea.ctrlBtn = menu;
  safeArea.bottom = Number(bottomHeight) || 0;
  // The mini-game host draws its own menu over the top of the screen: keep the menu's height free, too. The host
  // measures in logical pixels of the device: convert them to design pixels.
  const { screenWidth } = Global.wxSystemInfo ?? {};
  if (screenWidth) safeArea.top = (Math.max(safeArea.top, menu) * ScreenAdapter.designW) / Number(screenWidth);
}

export type StartOptions = Pick<typeof buildSettings, 'isPlainLogin'>;

/** Starts the game and opens the login window. Rejects if the manifest or the atlas index can't be loaded. */
export async function startGame({ isPlainLogin }: StartOptions = buildSettings): Promise<void> {
  initManagers();
  await SdkUtils.initBasePath();
  await loadManifest();
  SdkUtils.showPreLoadingBg();
  // Download the login screen's pictures together with the atlas index. Otherwise, they would wait for the index, and
  // then for each other.
  for (const path of AssetConfig.FIRST_PICTURES) if (loader.versions[path]) loader.load(path);
  loader.load(AssetConfig.JSON_FILECONFIG);
  void RefLoader.it.loadPreRef();
  void loadFonts();
  await loadAtlasIndex();
  await plugInLogin();
  if (isPlainLogin) (await import('#platform/plainLogin/plainLogin')).choosePlainLogin();
  initLayers();
  openLogin();
}

// Start-up steps, which testers can also run one by one

/** First step of the start-up: connects the layers by callbacks, and starts analytics and asset management. */
export function initManagers(): void {
  fillHooks();
  BeMgr.it.init();
  AutoAssetMgr.it.init();
  AutoAssetMgr.it.memoryMode = Boolean(LaunchConfig.url.memory);
  SpineManager.autoReleaseRes(true);
  Http.init();
  LogEvent.deviceActivation();
  LogEvent.engineInit();
}

let manifestUrl = '';

/** Starts to download the manifest, which all other downloads need, while the renderer is still starting. */
export function preloadManifest(): void {
  // A mini-game host provides the manifest's URL later.
  if (host.isMiniGame) return;
  manifestUrl = alwaysNewUrl(AssetConfig.JSON_VERSION);
  loader.load(manifestUrl);
}

async function loadManifest(): Promise<void> {
  const path = manifestUrl || alwaysNewUrl(AssetConfig.JSON_VERSION);
  const versions = await loadWithRetry(path);
  loader.clear(path);
  if (!versions) throw new Error(MISSING);
  loader.versions = versions;
  await LangMgr.it.setLangResCfg();
}

/** Loads the list of all atlases. Fails if the list can't be loaded after several attempts. */
export async function loadAtlasIndex(): Promise<void> {
  const atlases = await loadWithRetry(AssetConfig.JSON_FILECONFIG);
  loader.clear(AssetConfig.JSON_FILECONFIG);
  if (!atlases) throw new Error(MISSING);
  loader.useAtlasIndex(atlases);
  loader.missingPicture = 'ui/kit/missing.png';
  SysLog.info('[startup] init complete');
  LogEvent.engineInitComplete();
}

/** Registers the login feature, and loads the design tables and fonts that it needs. */
export async function plugInLogin(): Promise<void> {
  registerPlaceholders();
  registerFeature(loginFeature);
  await Promise.all([RefLoader.it.loadPreRef(), loadFonts()]);
  // Preload the font file for the texts of the login screen; '用' is one of its characters.
  fetchLetters('用');
}

export function initLayers(): void {
  LayerMgr.it.init();
  LayerManager.init(LayerMgr.it.container);
  LayerMgr.it.fillWithImage();
  ViewMgr.it.init();
  MusicManager.init();
  EffectHelper.init();
}

/** Opens the login screen. The code of all game features is downloaded after the screen has appeared. */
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
  // Download the login screen first, then the game features, then the music. A call of `featuresReady` downloads the
  // features at once.
  MusicManager.ins().comesAfter(waitForFirstScreen().then(load));
  AppFacade.it.sendJumpByFnId(EVZFnId.Login);
}

const MISSING = 'The resource index (version.json or fileconfig.json) could not be loaded.';

const FIRST_VIEW = 'MainCityView';
/** Any picture of the atlas that the server list and the main city need. `preloadPictures` loads the whole atlas. */
const STREET_PICTURE = 'ui/kit/buttonGreen.png';

/** Retries a failed download. Waits before each retry until the server can be reached again. */
const retryLoad = <T>(bring: () => Promise<T>, tries = 5): Promise<T> =>
  bring().catch(async (error) => {
    if (tries === 0) throw error;
    await loadWithRetry(alwaysNewUrl(AssetConfig.JSON_VERSION));
    return retryLoad(bring, tries - 1);
  });

async function preloadFirstView(): Promise<void> {
  if (!(await loadView(FIRST_VIEW, true))) throw new Error(`The code of ${FIRST_VIEW} could not be loaded.`);
}

async function loadFeatures(): Promise<void> {
  const coming = retryLoad(() => import('./featurePart'));
  // Preload the font file that contains '伙'. The next screens need it. The message about a lost connection needs it
  // too, and couldn't load it without a connection.
  fetchLetters('伙');
  const { plugInFeatures } = await coming;
  plugInFeatures();
  // Load the main city now, so that the screen isn't empty after the login.
  await retryLoad(preloadFirstView).catch(() => {});
  // While the player types, the connection is idle: preload the pictures and design tables that are needed after the
  // login.
  preloadPictures([STREET_PICTURE]);
  void RefLoader.it.loadRef();
}
