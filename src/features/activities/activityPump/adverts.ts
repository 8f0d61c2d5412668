import type { RowOf } from '#data/ref/table';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { popupHiddenToday } from '#features/activities/activity/popupHiddenToday';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { MainCityIconCustomChecker } from '#features/town/mainCity/MainCityIconCustomChecker';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TimerUtils } from '#framework/util/TimerUtils';
import { CmdEnumActivityType } from '#protocol/net';
import { activityPumpRef } from './tables';

export type Advert = RowOf<typeof activityPumpRef>;

/** Adverts to show now, in display order. Leaves out adverts that the player has hidden for today. */
export function dueAdverts(): Advert[] {
  const [activity] = DynamicActivityProxy.re.getActivityVOs(CmdEnumActivityType.activityPump);
  if (!activity || !OpenMgr.checkOpenId(eOpenRefId.activityPump)) return [];
  return readActivityRows(activity, activityPumpRef)
    .filter((row) => row.show && checkActivityPump(row) && isInTime(row) && !popupHiddenToday(row.name).get())
    .sort((a, b) => a.sort - b.sort);
}

/** Whether the game feature that the advert promotes is available now. */
export function checkActivityPump({ funcOpen }: Pick<Advert, 'funcOpen'>): boolean {
  if (funcOpen === eOpenRefId.DOUBLE_SEVENTH_FESTIVAL)
    return DynamicActivityProxy.re.activityIsOpen(CmdEnumActivityType.DoubleSeventhFestival);
  const row = FunctionOpenRefMgr.it.getFunctionOpenRefById(funcOpen);
  return !!row && OpenMgr.checkOpenId(funcOpen) && MainCityIconCustomChecker.isShowIcon(row);
}

function isInTime({ time }: Pick<Advert, 'time'>): boolean {
  const [from = '', until = ''] = time.split('-');
  const now = TimerUtils.serverTime;
  return !time || (now >= TimerUtils.getTimeByStr2(from) && now < TimerUtils.getTimeByStr2(until));
}
