import type { Label } from '#engine/ui/Label';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { WindowMgr } from '#framework/config/WindowMgr';

/** An app has a version of its own beside that of the game in it. */
export function showVersions({ lbApp, lbRes }: { readonly lbApp: Label; readonly lbRes: Label }): void {
  const { VersionName, VersionCode } = GameConfig;
  if (host.isNative || host.isMiniGame) {
    const { versionName = '', versionCode = '' } = WindowMgr.ins().urlParams;
    lbApp.text = `App:${versionName}(${versionCode})`;
    lbRes.text = `Res:${VersionName}(${VersionCode})`;
  } else lbApp.text = VersionCode;
}
