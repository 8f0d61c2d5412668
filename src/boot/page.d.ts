import type { Camera } from './Camera';
import type { Driver } from './driver';

declare global {
  interface Window {
    /** Plays the game by the names of its controls. Not in releases. */
    driver?: Driver;
    /** The driver, where the address asks for one that takes pictures. */
    camera?: Camera;
    /** The native shell calls it for the phone's back key. */
    onNativeBackPressed?: () => void;
    /** The bar that the page shows while the game loads. */
    loadingView?: {
      gameInitComplete(): void;
      loading(percent: number): void;
      hideLoadingView(): void;
      refuse(): void;
    };
  }
}
