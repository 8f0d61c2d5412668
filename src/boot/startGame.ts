import { RefLoader } from '#data/ref/RefLoader';
import { loader } from '#engine/load/Loader';
import { AssetConfig } from '#framework/assets/AssetConfig';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { alwaysNewUrl } from '#framework/config/query';
import { WindowMgr } from '#framework/config/WindowMgr';
import { AppFacade } from '#framework/facade/AppFacade';
import { EVZFnId } from '#framework/jump/fnIds';
import { SysLog } from '#framework/log/loggers';
import { Http } from '#framework/net/Http';
import { load } from '#framework/util/load';
import { LayerManager } from '#framework/view/LayerManager';
import { LayerMgr } from '#framework/view/LayerMgr';
import { safeArea } from '#framework/view/safeArea';
import { ViewMgr } from '#framework/view/ViewMgr';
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
import { loginPart } from './loginPart';
import { keepPlaces, plugIn } from './registry';

/** What the address and the host say: before anything is drawn. */
export function readLaunch(): void {
  LaunchConfig.init();
  fitSafeArea();
  SdkUtils.init();
  void WindowMgr.ins().urlParams;
  LangMgr.it.init();
}

/** Shells and hosts tell what the device covers; nothing lies over a plain page. */
function fitSafeArea(): void {
  const { platform, topHeight, ctrlBtnHeight, bottomHeight } = LaunchConfig.deviceInfo;
  if (platform === 'web') return;
  safeArea.top = Number(topHeight);
  safeArea.ctrlBtn = Number(ctrlBtnHeight ?? 0);
  safeArea.bottom = Number(bottomHeight);
}

/** From a running engine to the login window. Rejects when the page lacks its resources. */
export async function startGame(): Promise<void> {
  fillHooks();
  BeMgr.it.init();
  AutoAssetMgr.it.init();
  AutoAssetMgr.it.memoryMode = Boolean(LaunchConfig.url.memory);
  SpineManager.autoReleaseRes(true);
  Http.init();
  LogEvent.deviceActivation();
  LogEvent.engineInit();
  await indexResources();
  LogEvent.engineInitComplete();

  keepPlaces();
  plugIn(loginPart);
  await Promise.all([RefLoader.it.loadPreRef(), loadFonts()]);
  LayerMgr.it.init();
  LayerManager.init(LayerMgr.it.container);
  LayerMgr.it.fillWithImage();
  ViewMgr.it.init();
  MusicManager.init();
  EffectHelper.init();
  const features = loadFeatures();
  platformHooks.featuresReady = () => features;
  AppFacade.it.sendJumpByFnId(EVZFnId.Login);
}

async function indexResources(): Promise<void> {
  const manifest = alwaysNewUrl(AssetConfig.JSON_VERSION);
  const versions = await load(manifest);
  loader.clear(manifest);
  if (versions) loader.versions = versions;
  // All at once, though they are used one after the other.
  loader.load([AssetConfig.JSON_FILECONFIG, 'preui.json']);
  void RefLoader.it.loadPreRef();
  void loadFonts();
  const atlases = await load(AssetConfig.JSON_FILECONFIG);
  loader.clear(AssetConfig.JSON_FILECONFIG);
  if (!versions || !atlases) throw new Error('The index of the resources is missing.');
  loader.useAtlasIndex(atlases);
  loader.missingPicture = 'ui/kit/missing.png';
  SysLog.info('[startup] init complete');
}

async function loadFeatures(): Promise<void> {
  const { plugInFeatures } = await import('./featurePart');
  plugInFeatures();
}
