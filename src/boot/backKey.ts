import { GlobalData } from '#data/player/GlobalData';
import { WindowMgr } from '#framework/config/WindowMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';
import { talk } from '#platform/login/talk';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';

const ALWAYS_CLOSES = ['NoticeLoginView', 'ServerListView'];
/** Closing one of these by a slip would cost the player something. */
const STAYS = [
  'AccountDialog',
  'LoginView',
  'MainCityView',
  'SocketReconnectDialog',
  'FightLoadingView',
  'FightView',
  'FightSkillView',
  'DressResultView',
];

/** The phone's back key, which the native shell reports. */
export function onBackPressed(): void {
  if (!SdkPlatform.isNative) {
    goBack();
    return;
  }
  SdkPlatform.instance.sendMessageToPlatform({ type: 'checkIsExit' }, (reply) => {
    if (String(reply).includes('1')) leave();
    else goBack();
  });
}

/** In a browser that key, like a swipe from the edge, leads away from the page, and she would have to log in again. */
export function askBeforeLeaving(): void {
  window.addEventListener('beforeunload', (event) => {
    // Older browsers know no other way to say it.
    if (GlobalData.player.playerId > 0) event.returnValue = true;
  });
}

/** Closes what is on top, or asks whether to leave the game. */
export function goBack(): void {
  const top = ViewMgr.it.getTop();
  // Some questions have to be answered, such as what follows a lost connection.
  if (top instanceof CommonAlertDialog && top.decline()) return;
  const name = top?.mediatorName ?? '';
  const closes = ALWAYS_CLOSES.includes(name) || (GlobalData.player.playerId > 0 && !STAYS.includes(name));
  if (top && closes) ViewMgr.it.popMediator(top);
  else if (WindowMgr.ins().urlParams.sdkKeyDown) {
    SdkPlatform.instance.sendMessageToPlatform({ type: 'SDK_BACK_ACTION' }, () => {});
  } else talk.ask({ content: Language.p10, confirm: leave, cancel: () => {} });
}

function leave(): void {
  SdkPlatform.instance.logout({}, () => {});
}
