import { sortRows } from '#data/ref/rows';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { RedPackMainUI } from '#ui/spring/RedPackMain';
import { daysSince, packetsIn, rainsToday } from '../festival';
import { type Spring, SpringProxy } from '../SpringProxy';
import { dayAt } from '../SpringRules';
import { showSpan } from './festivalTime';

/** List of the red packets, one for each day, from partners and soulmates. */
export class RedPackMain extends view(RedPackMainUI, 0, ActivityRecordPage) {
  protected readonly records = SpringProxy.re.records;

  protected override begin(record: Spring): void {
    const { imgBox, imgRank, lbTime } = this.ui;
    const packets = packetsIn(record);
    const { activity } = record;
    if (packets) showSpan(lbTime, dayAt(activity, packets.openDay), dayAt(activity, packets.endDay));
    imgRank.clickHandler = () => pushView(imgRank, 'RedPackRankDialog');
    imgBox.clickHandler = () => pushView(imgBox, 'RedPackBoxDialog');
  }

  protected override show(record: Spring): void {
    const { lbRain, list } = this.ui;
    const packets = packetsIn(record);
    lbRain.text = packets ? StringUtil.format(Language.springRains, rainsToday(record, packets).join('　')) : '';
    const isFirst = list.length === 0;
    list.array = packets ? sortRows(record.redPacks).map((pack) => ({ record, packets, pack })) : [];
    // Today's packet may be below the visible part of the list.
    if (packets && isFirst) list.scrollTo(list.array.findIndex(({ pack }) => daysSince(record, packets, pack) === 0));
  }
}
