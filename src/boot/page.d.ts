import type { Camera } from './Camera';
import type { Driver } from './driver';

declare global {
  interface Window {
    /** Driver that plays the game for tests and tools. Missing in production builds. */
    driver?: Driver;
    /**
     * Driver that can also take screenshots. Only set if the URL has the parameter `camera`; `driver` is then the same
     * object.
     */
    camera?: Camera;
    /** Called by the native shell when the phone's back key is pressed. */
    onNativeBackPressed?: () => void;
    /** Progress bar that the page shows while the game loads. Defined in `public/launch.js`. */
    loadingView?: {
      gameInitComplete(): void;
      loading(percent: number): void;
      hideLoadingView(): void;
      refuse(): void;
    };
  }
}
