import { RPMgr } from '#data/redpoint/RPMgr';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { isTestDeployment } from '#framework/config/deployments';
import { GameConfig } from '#framework/config/GameConfig';
import { AssetsLog } from '#framework/log/loggers';
import { FrameStats } from './FrameStats';

let stats: FrameStats | null = null;
let presses = 0;
const alternate = (odd: () => void, even: () => void): void => (++presses % 2 === 1 ? odd : even)();

/** Loads the tester tools at their first use. Does nothing on deployments for players. */
function withTesterTools(use: (tools: typeof import('./testerTools')) => void): void {
  if (isTestDeployment(GameConfig.websiteType)) void import('./testerTools').then(use);
}

/**
 * Actions of the debug keys. Except for the tester tools, they also work for players, so they only show information or
 * free memory. F4 and F6 each have two actions, and share a counter of presses: odd presses run the first action, even
 * presses the second.
 */
const keys: Readonly<Record<string, () => void>> = {
  F3: () => RPMgr.debugInfo(),
  F4: () =>
    alternate(
      () => (stats ??= new FrameStats()).show(),
      () => {
        stats?.destroy();
        stats = null;
      },
    ),
  F9: () => withTesterTools(({ toggleTool }) => toggleTool('F9')),
  F10: () => withTesterTools(({ toggleTool }) => toggleTool('F10')),
  F6: () =>
    alternate(
      () => {
        const list = AutoAssetMgr.it.dump().join('');
        AssetsLog.info(list);
        withTesterTools(({ doSave }) => doSave(list, 'text/plain', 'assets.txt'));
      },
      () => AutoAssetMgr.it.clearAsset(),
    ),
};

export function listenToDebugKeys(): void {
  window.addEventListener('keyup', ({ key }) => keys[key]?.());
}
