import type { ItemVO } from '#data/item/ItemVO';
import type { Markup } from '#engine/text/markup';
import { MathUtil } from '#framework/util/MathUtil';
import { pushView } from '#kit/view/tap';
import type { CmdInvestPlayerVO } from '#protocol/net';
import { InvestRecordItemUI } from '#ui/invest/item/InvestRecordItem';

/** Data of a log entry about a map point that the player holds or has held. */
export interface HoldingRecord {
  readonly icon: string;
  readonly words: Markup;
  readonly time: string;
  /** Goods or money shown beside the text. If `isLoss` is set, the count is shown with a minus. */
  readonly goods: ItemVO;
  readonly isLoss?: boolean;
  /** Opponent in a battle. If set, a button opens the opponent's details. */
  readonly rival?: CmdInvestPlayerVO | null;
}

/** List item for an event at one of the player's map points, such as an attack or a withdrawal. */
export class InvestRecordItem extends InvestRecordItemUI {
  set dataSource(record: HoldingRecord) {
    this.show(record);
  }

  show({ icon, words, time, goods, isLoss = false, rival = null }: HoldingRecord): void {
    this.imgCity.skin = icon;
    this.html.html = words;
    this.lblTime.text = time;
    this.imgReward.skin = goods.getItemIcon();
    this.lblReward.text = `${isLoss ? '-' : ''}${MathUtil.brief(goods.count)}`;
    this.btnSee.visible = rival !== null;
    this.btnSee.clickHandler = () => rival && pushView(this.btnSee, 'InvestPlayerDetails', rival);
  }
}
