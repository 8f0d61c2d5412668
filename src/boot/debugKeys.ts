import { RPMgr } from '#data/redpoint/RPMgr';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { isForTesters } from '#framework/config/deployments';
import { GameConfig } from '#framework/config/GameConfig';
import { AssetsLog } from '#framework/log/loggers';
import { FrameStats } from './FrameStats';

let stats: FrameStats | null = null;
let presses = 0;
const everySecond = (odd: () => void, even: () => void): void => (++presses % 2 === 1 ? odd : even)();

/** Testers' tools come when they are first asked for, and to nobody else. */
function toggle(key: 'F9' | 'F10'): void {
  if (isForTesters(GameConfig.websiteType)) void import('./testerTools').then(({ toggleTool }) => toggleTool(key));
}

/** They only show and tidy. */
const keys: Readonly<Record<string, () => void>> = {
  F3: () => RPMgr.debugInfo(),
  F4: () =>
    everySecond(
      () => (stats ??= new FrameStats()).show(),
      () => {
        stats?.destroy();
        stats = null;
      },
    ),
  F9: () => toggle('F9'),
  F10: () => toggle('F10'),
  F6: () =>
    everySecond(
      () => AssetsLog.info(AutoAssetMgr.it.dump().join('')),
      () => AutoAssetMgr.it.clearAsset(),
    ),
};

export function listenToDebugKeys(): void {
  window.addEventListener('keyup', ({ key }) => keys[key]?.());
}
