import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenHappyChangeDialogUI } from '#ui/sevenHappy/SevenHappyChangeDialog';
import { activityView } from '../../activity/view/activityView';
import type { Exchange } from '../../activity/view/showExchange';
import { SevenHappyProxy } from '../SevenHappyProxy';
import type { CarnivalExchange, SevenHappyVO } from '../SevenHappyVO';

/** Goods for the tokens of the carnival, until it closes. */
export class SevenHappyChangeDialog extends view(SevenHappyChangeDialogUI, eOpenRefId.sevenHappy) {
  protected override listens(): Listens {
    return on([CmdCode.ItemBc, CmdCode.SevenHappyExchange, CmdCode.SevenHappyInfo], this.updateUI);
  }

  protected override onInitUI(): void {
    const activity = activityView(this, CmdEnumActivityType.SevenHappy);
    if (activity) this.ui.timeLine.until(activity.closeTime);
  }

  protected override updateUI(): void {
    const record = SevenHappyProxy.re.sevenHappyVO;
    this.ui.listItem.array = record?.sevenHappyExchangeRefs.map((row) => exchangeOf(row, record)) ?? [];
  }
}

function exchangeOf(row: CarnivalExchange, record: SevenHappyVO): Exchange {
  return {
    goods: ItemUtils.design2itemList(row.reward)[0]!,
    cost: ItemUtils.design2itemList(row.needActive),
    left: record.exchangesLeft(row),
    asksForLast: true,
    exchange: (count) =>
      SevenHappyProxy.re.sendCmdSevenHappyExchangeReqMsg(record.dynamicVO.activityId, row.refId, count),
  };
}
