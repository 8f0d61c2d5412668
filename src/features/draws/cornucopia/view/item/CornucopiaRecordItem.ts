import { TimerUtils } from '#framework/util/TimerUtils';
import { CornucopiaRecordItemUI } from '#ui/cornucopia/item/CornucopiaRecordItem';

/** Entry in the history of the treasure pot: diamonds that were saved or taken. */
export interface PotEntry {
  readonly what: string;
  readonly time: number;
  readonly diamonds: number;
}

export class CornucopiaRecordItem extends CornucopiaRecordItemUI {
  set dataSource(entry: PotEntry) {
    this.lbWhat.text = entry.what;
    this.lbTime.text = TimerUtils.timeFormat(entry.time, 'yyyy-MM-dd hh:mm:ss');
    this.lbDiamond.text = `${entry.diamonds}`;
  }
}
