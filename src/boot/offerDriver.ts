import { RefLoader } from '#data/ref/RefLoader';
import type { Screen } from '#engine/Screen';
import { LaunchConfig } from '#framework/config/LaunchConfig';
import { platformHooks } from '#platform/hooks';
import { Camera } from './Camera';
import { Driver } from './driver';
import { logMessages } from './logMessages';
import { restoreAfterReload } from './restoreAfterReload';

/** Sets `window.driver`, which plays the game for tests and tools, as soon as all views can be opened. */
export async function offerDriver(screen: Screen): Promise<void> {
  await Promise.all([RefLoader.it.loadRef(), platformHooks.featuresReady()]);
  if (LaunchConfig.url.camera) window.driver = window.camera = new Camera(screen);
  else {
    const nextFrame = () => new Promise(requestAnimationFrame);
    window.driver = new Driver(nextFrame, () => screen.render(), Number(LaunchConfig.url.pace ?? 1));
  }
  if (!import.meta.hot) return;
  logMessages();
  restoreAfterReload(window.driver);
}
