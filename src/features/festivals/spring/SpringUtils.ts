import { sortRows } from '#data/ref/rows';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { dueRedPack, redPacksFestivalPart } from './festival';
import { SpringProxy } from './SpringProxy';
import { countCaughtPackets, isRainOpen } from './SpringRules';

/** Dialogs of the festival that open automatically while the player is in the city view. */
export const SpringUtils = {
  /** Opens the red packet rain, today's red packet or the news about the great prize. Called every 3 seconds. */
  showSpringDialog(): void {
    if (!ViewMgr.it.isOnStreet || !OpenMgr.checkOpenId(eOpenRefId.SpringFestival)) return;
    const { records } = SpringProxy.re;
    if (!records.get()?.isKnown || !DynamicActivityProxy.re.activityIsOpen(records.type)) return;
    void (SpringUtils.showRain() || SpringUtils.showRedPack() || SpringUtils.showBigReward());
  },

  /** Opens the current red packet rain if the player hasn't played it yet, or hasn't opened the caught packets. */
  showRain(): boolean {
    const record = SpringProxy.re.records.get();
    const packets = record && redPacksFestivalPart(record);
    if (!packets) return false;
    const rain = sortRows(record.rains).find((row) => {
      const result = record.redPackRainInfos.get(row.refId);
      const isOver = result && (result.isOpenReward || countCaughtPackets(result.countInfo) === 0);
      return !isOver && isRainOpen(record.activity, packets, row, TimerUtils.serverTime);
    });
    if (rain) ViewMgr.it.push('RedPackRainDialog', rain);
    return !!rain;
  },

  /** Offers today's red packet once after each login. */
  showRedPack(): boolean {
    const { re } = SpringProxy;
    if (re.isPopup) return false;
    re.isPopup = true;
    const record = re.records.get();
    const packets = record && redPacksFestivalPart(record);
    const pack = packets && dueRedPack(record, packets);
    if (pack) ViewMgr.it.push('RedPackOpenDialog', pack);
    return !!pack;
  },

  showBigReward(): boolean {
    const { msg } = SpringProxy.re;
    if (msg) ViewMgr.it.push('RedPackAwardDialog');
    return !!msg;
  },
};
