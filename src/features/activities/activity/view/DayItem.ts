import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { DayItemUI } from '#ui/activity/DayItem';

/** Day in an activity's day selection, with the state of its rewards. */
export interface DayRow {
  readonly day: number;
  readonly state: 'locked' | 'open' | 'ready' | 'done';
}

const PICTURES: Readonly<Record<DayRow['state'], string>> = {
  locked: 'ui/kit/lock.png',
  open: 'ui/kit/icon/gift.png',
  ready: 'ui/kit/icon/gift.png',
  done: 'ui/kit/tick.png',
};

/** List cell of a day selection: one day of an activity, with the state of its rewards. */
export class DayItem extends DayItemUI {
  set dataSource(row: DayRow) {
    const { day, state } = row;
    this.lbDay.text = StringUtil.format(Language.p649, numberToChinese(day));
    this.imgState.skin = PICTURES[state];
    this.gray = state === 'locked';
    RPMgr.setIcon(state === 'ready', this);
  }

  set selected(on: boolean) {
    this.imgCard.skin = `ui/kit/${on ? 'cardOn' : 'card'}.png`;
  }
}
