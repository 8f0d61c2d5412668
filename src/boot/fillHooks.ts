import { dataHooks } from '#data/hooks';
import { GlobalData } from '#data/player/GlobalData';
import { GetAwayRefMgr } from '#data/ref/tables/CommonRefs';
import { ShieldWordRefMgr } from '#data/ref/tables/ShieldWordRefMgr';
import { AutoAssetMgr } from '#framework/assets/AutoAssetMgr';
import { gameHooks } from '#framework/hooks';
import { SpineManager } from '#kit/figure/SpineManager';
import { LoadingNet } from '#kit/loading/LoadingNet';
import { UIHelper } from '#kit/UIHelper';
import { BeMgr } from '#platform/behaviour/BeMgr';
import { AccountManager } from '#platform/login/AccountManager';
import { LoginGameProxy } from '#platform/login/LoginGameProxy';
import { GameMgr } from '#platform/procedure/GameMgr';
import { SdkPlatform, sdkInfoSubmitType } from '#platform/sdk/SdkPlatform';
import { SdkUtils } from '#platform/sdk/SdkUtils';
import { connectEngine } from './connectEngine';

/** Sets the callbacks through which the lower layers (engine, framework and data) call the higher ones. */
export function fillHooks(): void {
  connectEngine();
  Object.assign(gameHooks, {
    showTips: (tip) => UIHelper.showTips(tip),
    getAwayRow: (id) => GetAwayRefMgr.it.getGetAwayRefById(id),
    hideRecharge: () => SdkUtils.hideRecharge,
    blockedWords: () => ShieldWordRefMgr.it.getShieldWordRefList().map(({ name }) => name),
    playerId: () => GlobalData.player.playerId,
    openId: () => AccountManager.it.getAccountInfo()?.wxOpenId ?? '',
    canReconnect: () => !GlobalData.isKick && LoginGameProxy.re.sessionId !== '',
    reconnectPlayer: () => LoginGameProxy.re.sendPlayerReconnect(),
    showBusy: (on) => LoadingNet.it.show(on),
    isBusy: () => LoadingNet.it.visible,
    viewAsked: (name) => BeMgr.it.onViewAsked(name),
    collectGarbage() {
      SpineManager.releaseRes(true);
      AutoAssetMgr.it.clearSpare();
      globalThis.WxSDK?.collectGarbage();
    },
    clearSession(reason) {
      LoginGameProxy.re.forgetSession();
      GameMgr.it.onLogout(reason || undefined);
    },
  } satisfies Partial<typeof gameHooks>);

  Object.assign(dataHooks, {
    showReward: (items, queued) => UIHelper.showRewardView(items, null, null, true, '', true, queued),
    kicked(type, reason) {
      LoginGameProxy.re.beKickedType = type;
      GameMgr.it.onLogout(reason || LoginGameProxy.re.beKickedDesc || undefined);
    },
    tellPlatform: (message) => SdkPlatform.instance.sendMessageToPlatform(message, () => {}),
    reportLevelUp: () => SdkPlatform.instance.submitPlayerData(sdkInfoSubmitType.LevelUp),
  } satisfies Partial<typeof dataHooks>);
}
