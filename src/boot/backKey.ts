import { GlobalData } from '#data/player/GlobalData';
import { WindowMgr } from '#framework/config/WindowMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';
import { talk } from '#platform/login/talk';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';

const CLOSABLE_BEFORE_LOGIN = ['NoticeLoginView', 'ServerListView'];
/** Views that the back key doesn't close, because the player couldn't go on or would lose something. */
const NEVER_CLOSED = [
  'AccountDialog',
  'LoginView',
  'MainCityView',
  'SocketReconnectDialog',
  'FightLoadingView',
  'FightView',
  'FightSkillView',
  'DressResultView',
];

/** Handles the phone's back key. The native shell may decide that the key leaves the game at once. */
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

/**
 * Lets the browser ask for confirmation before it leaves the page, for example after a back swipe: the player would
 * have to log in again.
 */
export function askBeforeLeaving(): void {
  window.addEventListener('beforeunload', (event) => {
    // Older browsers only support `returnValue`, not `preventDefault`.
    if (GlobalData.player.playerId > 0) event.returnValue = true;
  });
}

/**
 * Closes the top view. If that must stay open, the platform handles the key, or a dialog asks whether to leave the
 * game.
 */
export function goBack(): void {
  const top = ViewMgr.it.getTop();
  // Some dialogs must be answered, such as the one after a lost connection. For them the back key means "cancel".
  if (top instanceof CommonAlertDialog && top.decline()) return;
  const name = top?.mediatorName ?? '';
  const closes =
    CLOSABLE_BEFORE_LOGIN.includes(name) || (GlobalData.player.playerId > 0 && !NEVER_CLOSED.includes(name));
  if (top && closes) ViewMgr.it.popMediator(top);
  else if (WindowMgr.ins().urlParams.sdkKeyDown) {
    SdkPlatform.instance.sendMessageToPlatform({ type: 'SDK_BACK_ACTION' }, () => {});
  } else talk.ask({ content: Language.p10, confirm: leave, cancel: () => {} });
}

function leave(): void {
  SdkPlatform.instance.logout({}, () => {});
}
