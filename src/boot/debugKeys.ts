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
function forTesters(use: (tools: typeof import('./testerTools')) => void): void {
  if (isForTesters(GameConfig.websiteType)) void import('./testerTools').then(use);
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
  F9: () => forTesters(({ toggleTool }) => toggleTool('F9')),
  F10: () => forTesters(({ toggleTool }) => toggleTool('F10')),
  F6: () =>
    everySecond(
      () => {
        const list = AutoAssetMgr.it.dump().join('');
        AssetsLog.info(list);
        forTesters(({ doSave }) => doSave(list, 'text/plain', 'assets.txt'));
      },
      () => AutoAssetMgr.it.clearAsset(),
    ),
};

export function listenToDebugKeys(): void {
  window.addEventListener('keyup', ({ key }) => keys[key]?.());
}
