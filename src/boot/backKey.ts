import { GlobalData } from '#data/player/GlobalData';
import { WindowMgr } from '#framework/config/WindowMgr';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonAlertDialog } from '#kit/dialog/CommonAlertDialog';
import { talk } from '#platform/login/talk';
import { SdkPlatform } from '#platform/sdk/SdkPlatform';

const CLOSABLE_BEFORE_LOGIN = ['NoticeLoginView', 'ServerListView'];
/** Views that the back key doesn't close: without them, the player would be stuck or lose something. */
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

/** Handles the phone's back key. A native shell decides whether to leave the game or to call `goBack`. */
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

/** Asks for confirmation before the player leaves the page, because coming back would require a new login. */
export function askBeforeLeaving(): void {
  window.addEventListener('beforeunload', (event) => {
    // Older browsers only support `returnValue`, not `preventDefault`.
    if (GlobalData.player.playerId > 0) event.returnValue = true;
  });
}

/** Closes the top view. If it must stay open, asks whether to leave the game, or lets the platform handle the key. */
export function goBack(): void {
  const top = ViewMgr.it.getTop();
  // The player must answer some dialogs, such as the one after a lost connection. The back key then means "cancel".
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
