import type { Label } from '#engine/ui/Label';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';

/** Shows the game's version. Native apps and mini games also show the version of the app. */
export function showVersions({ lbApp, lbRes }: { readonly lbApp: Label; readonly lbRes: Label }): void {
  const { VersionName, VersionCode } = GameConfig;
  if (host.isNative || host.isMiniGame) {
    const { versionName = '', versionCode = '' } = WindowMgr.ins().urlParams;
    lbApp.text = `App:${versionName}(${versionCode})`;
    lbRes.text = `Res:${VersionName}(${VersionCode})`;
  } else lbApp.text = VersionCode;
}
