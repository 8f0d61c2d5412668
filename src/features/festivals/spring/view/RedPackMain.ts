/*
 * Shows the festival's red packets in sorted order, with the period of this part and today's rain
 * times. `begin` fills in the period and connects the buttons for the ranking and the reward
 * history; `show` derives the rain times and the list from the record it is given. Both look up
 * the red packet part anew and leave the period, times or rows out when there is none.
 */
import { sortRows } from '#data/ref/rows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { RedPackMainUI } from '#ui/spring/RedPackMain';
import { compareRedPackDay, redPacksFestivalPart, todaysRainTimes } from '../festival';
import { SpringProxy, type SpringRecord } from '../SpringProxy';
import { festivalDayStart } from '../SpringRules';
import { showFestivalTime } from './festivalTime';

/** List of the festival's red packets: one for each day, given by one of the game's characters. */
export class RedPackMain extends view(RedPackMainUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;

  protected override begin(record: SpringRecord): void {
    const { imgBox, imgRank, lbTime } = this.ui;
    const packets = redPacksFestivalPart(record);
    const { activity } = record;
    if (packets)
      showFestivalTime(lbTime, festivalDayStart(activity, packets.openDay), festivalDayStart(activity, packets.endDay));
    imgRank.clickHandler = () => pushView(imgRank, 'RedPackRankDialog');
    imgBox.clickHandler = () => pushView(imgBox, 'RedPackBoxDialog');
  }

  protected override show(record: SpringRecord): void {
    const { lbRain, list } = this.ui;
    const packets = redPacksFestivalPart(record);
    lbRain.text = packets ? StringUtil.format(Language.springRains, todaysRainTimes(record, packets).join('　')) : '';
    // Has to be read before the rows are assigned. On later updates the list is no longer empty,
    // so the player's scroll position is kept.
    const isFirst = list.length === 0;
    // Each row carries the record and the part too, because a packet's day and state can't be told
    // from the packet alone.
    list.array = packets ? sortRows(record.redPacks).map((pack) => ({ record, packets, pack })) : [];
    // Scroll to today's red packet when the list is first shown: it may be below the visible part.
    if (packets && isFirst)
      list.scrollTo(list.array.findIndex(({ pack }) => compareRedPackDay(record, packets, pack) === 0));
  }
}
