import { PlayerProxy } from '#data/player/PlayerProxy';
import { clock } from '#engine/Clock';
import { hiddenTodayByKey } from '#features/activities/activity/popupHiddenToday';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TEMP_DATA_KEY } from '#framework/enums/TEMP_DATA_KEY';
import type { Mediator } from '#framework/facade/Notification';
import { weekStart } from '#framework/time/week';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { KFStallMgr } from './KFStallMgr';
import { KFStallProxy } from './KFStallProxy';

const { KFSTALL_LOGIN_PUSH, KFSTALL_WEEK_PUSH } = TEMP_DATA_KEY;
const PAUSE = 200;

const isOpen = (): boolean => OpenMgr.checkOpenId(eOpenRefId.kfStall);

/** Popup after the login that invites the player to the night market. Players can hide it for the day. */
export function getSlap(): void {
  if (isOpen() && !hiddenTodayByKey(KFSTALL_LOGIN_PUSH).get()) ViewMgr.it.push('KFStallPushView');
}

/** Shows last week's best night market players, once a week. Skipped if `view` is no longer the top view. */
export function showWeekPush(view: Mediator): void {
  const last = Number(PlayerProxy.re.getTempData(KFSTALL_WEEK_PUSH)) || 0;
  if (isOpen() && last < weekStart()) clock.once(PAUSE, view, showLastWeekLeaders, [view.mediatorName]);
}

async function showLastWeekLeaders(view: string): Promise<void> {
  await KFStallProxy.re.sendKFStallInfo();
  await ViewMgr.it.idle();
  if (!KFStallMgr.it.weekTips?.players.length || ViewMgr.it.getTop()?.mediatorName !== view) return;
  ViewMgr.it.push('KFStallWeekPushView');
  await PlayerProxy.re.sendPlayerSaveTempData(KFSTALL_WEEK_PUSH, `${TimerUtils.serverTime}`);
}
