import { RPMgr } from '#data/redpoint/RPMgr';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { AssetsLog } from '#framework/log/loggers';
import { FrameStats } from './FrameStats';

let stats: FrameStats | null = null;
let presses = 0;
const everySecond = (odd: () => void, even: () => void): void => (++presses % 2 === 1 ? odd : even)();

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
  F6: () =>
    everySecond(
      () => AssetsLog.info(AutoAssetMgr.it.dump().join('')),
      () => AutoAssetMgr.it.clearAsset(),
    ),
};

export function listenToDebugKeys(): void {
  window.addEventListener('keyup', ({ key }) => keys[key]?.());
}
