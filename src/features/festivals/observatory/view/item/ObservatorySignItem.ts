import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { RowOf } from '#data/ref/table';
import type { ItemBox } from '#kit/item/ItemBox';
import { submit } from '#kit/view/tap';
import { ObservatorySignItemUI } from '#ui/observatory/item/ObservatorySignItem';
import { ObservatoryProxy } from '../../ObservatoryProxy';
import type { observatorySignRef } from '../../tables';

type Day = RowOf<typeof observatorySignRef>;

/** Sign-in reward of one day. */
export class ObservatorySignItem extends ObservatorySignItemUI {
  private row: Day | undefined;
  private sign: (() => Promise<unknown>) | null = null;
  private readonly rewards = (): ItemVO[] => ItemUtils.design2itemList(this.row?.reward);

  constructor() {
    super();
    this.list.renderHandler = (box: ItemBox) => {
      box.showTipsEnable = false;
    };
    this.on('click', this, () => {
      if (this.sign) void submit(this, this.sign);
      else ItemUtils.showCustomItemDetail(this.rewards()[0]);
    });
  }

  set dataSource(row: Day | undefined) {
    this.row = row;
  }

  /** Highlights the cell if it has today's reward, claimed or not. Cells of later days are covered. */
  update(activityId: string): void {
    const record = ObservatoryProxy.re.getObservatoryVO(activityId);
    if (!this.row || !record) return;
    const { sign, signDays } = record;
    const { days } = this.row;
    const today = signDays + (sign ? 1 : 0);
    const canSign = sign && days === today;
    this.sign = canSign ? () => ObservatoryProxy.re.sendObservatorySign(activityId) : null;
    this.lbDesc.text = `${days}`;
    // Narrow cells have room for only one reward.
    this.list.array = this.rewards().slice(0, this.width > this.height * 2 ? 2 : 1);
    this.imgReceive.visible = days <= signDays;
    this.imgMask.visible = days > today;
    this.imgBg.skin = `ui/kit/${days === today ? 'cardOn' : 'card'}.png`;
    RPMgr.setIcon(canSign, this);
  }
}
