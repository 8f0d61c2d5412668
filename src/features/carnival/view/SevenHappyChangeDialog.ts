import { ItemUtils } from '#data/item/ItemUtils';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type Listens, on } from '#framework/facade/Bodies';
import { view } from '#framework/view/view';
import type { Exchange } from '#kit/view/exchange';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { SevenHappyChangeDialogUI } from '#ui/sevenHappy/SevenHappyChangeDialog';
import { activityView } from '../../activity/view/activityView';
import { SevenHappyProxy } from '../SevenHappyProxy';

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
    const { re } = SevenHappyProxy;
    const { activity, exchanged, exchanges = [] } = re.records.get() ?? {};
    this.ui.listItem.array = exchanges.map(
      ({ refId, reward, needActive, exchangeCount }): Exchange => ({
        goods: ItemUtils.design2itemList(reward)[0]!,
        cost: ItemUtils.design2itemList(needActive),
        left: exchangeCount - (exchanged?.get(refId)?.exchangeCount ?? 0),
        asksForLast: true,
        exchange: (count) => re.sendCmdSevenHappyExchangeReqMsg(activity!.activityId, refId, count),
      }),
    );
  }
}
