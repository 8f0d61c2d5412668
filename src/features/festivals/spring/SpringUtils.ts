import { sortRows } from '#data/ref/rows';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { dueToday, packetsIn } from './festival';
import { SpringProxy } from './SpringProxy';
import { caughtIn, isRaining } from './SpringRules';

/** What the festival shows by itself while she stands on the street. */
export const SpringUtils = {
  /** One thing at a time. */
  showSpringDialog(): void {
    if (!ViewMgr.it.isOnStreet || !OpenMgr.checkOpenId(eOpenRefId.SpringFestival)) return;
    const { records } = SpringProxy.re;
    if (!records.get()?.isKnown || !DynamicActivityProxy.re.activityIsOpen(records.type)) return;
    void (SpringUtils.showRain() || SpringUtils.showRedPack() || SpringUtils.showBigReward());
  },

  /** One that falls now and was not caught yet, or whose packets are still closed. */
  showRain(): boolean {
    const record = SpringProxy.re.records.get();
    const packets = record && packetsIn(record);
    if (!packets) return false;
    const rain = sortRows(record.rains).find((row) => {
      const result = record.redPackRainInfos.get(row.refId);
      const isOver = result && (result.isOpenReward || caughtIn(result.countInfo) === 0);
      return !isOver && isRaining(record.activity, packets, row, TimerUtils.serverTime);
    });
    if (rain) ViewMgr.it.push('RedPackRainDialog', rain);
    return !!rain;
  },

  /** The day's packet, once after she came in. */
  showRedPack(): boolean {
    const { re } = SpringProxy;
    if (re.isPopup) return false;
    re.isPopup = true;
    const record = re.records.get();
    const packets = record && packetsIn(record);
    const pack = packets && dueToday(record, packets);
    if (pack) ViewMgr.it.push('RedPackOpenDialog', pack);
    return !!pack;
  },

  showBigReward(): boolean {
    const { msg } = SpringProxy.re;
    if (msg) ViewMgr.it.push('RedPackAwardDialog');
    return !!msg;
  },
};
