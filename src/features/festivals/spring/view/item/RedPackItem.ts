/*
 * Draws the red packet of one day from two facts: how its day compares with the current one, and
 * whether the player has received it. Together they decide the texts, the marks, the badge and
 * what a tap does. The list sets `dataSource`, which redraws the whole row.
 */
import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { RedPackItemUI } from '#ui/spring/item/RedPackItem';
import { compareRedPackDay, isRedPackReceived, parseRedPackDate, type RedPack, redPackGiver } from '../../festival';
import type { SpringRecord } from '../../SpringProxy';
import type { FestivalPart } from '../../SpringRules';

export interface RedPackRow {
  readonly record: SpringRecord;
  readonly packets: FestivalPart;
  readonly pack: RedPack;
}

/** Row of the red packet list: the red packet of one day, with its giver. */
export class RedPackItem extends RedPackItemUI {
  set dataSource(row: RedPackRow) {
    this.show(row);
  }

  private show({ record, packets, pack }: RedPackRow): void {
    const { name, picture } = redPackGiver(pack);
    const [date, occasion] = parseRedPackDate(pack);
    // 0 on the day of the packet, positive once that day has passed, negative before it.
    const age = compareRedPackDay(record, packets, pack);
    const [isToday, isTaken] = [age === 0, isRedPackReceived(record, pack)];
    this.imgPortrait.skin = PathUtil.getPaintingLargeBase(picture);
    this.imgHead.skin = PathUtil.getHeadImgUrl(picture);
    this.imgTip.skin = PathUtil.getSpringPicture(pack.tip);
    this.lbName.text = StringUtil.format(Language.w247, name);
    this.lbBless.text = isToday ? pack.bless : '';
    this.lbDate.text = isToday ? '' : date;
    this.lbOccasion.text = isToday ? '' : occasion;
    // Hides the labels left empty above: today's packet shows its blessing, the others their date
    // and occasion.
    for (const label of [this.lbBless, this.lbDate, this.lbOccasion]) label.visible = label.text !== '';
    this.imgSpecial.visible = pack.isSpecial === 1;
    this.imgHeadFrame.visible = pack.isSpecial !== 1;
    this.imgLock.visible = !isTaken;
    // A received packet keeps its colors on any day. One that wasn't received is gray before and
    // after its day, but not on the day itself.
    this.boxContent.gray = !isTaken && !isToday;
    this.imgMissed.visible = !isTaken && age > 0;
    this.imgDone.visible = isTaken;
    RPMgr.setIcon(!isTaken && isToday, this.boxPack);
    // A received packet can be opened again later. Otherwise, an age of 1 gives the tip for a
    // missed packet, and an age of -1 gives the tip that names the date.
    this.clickHandler = () => {
      if (isTaken || isToday) pushView(this, 'RedPackGetDialog', pack);
      else UIHelper.showTips(age > 0 ? Language.w248 : StringUtil.format(Language.w249, date));
    };
  }
}
