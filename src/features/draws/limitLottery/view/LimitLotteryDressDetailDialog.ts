import type { ItemVO } from '#data/item/ItemVO';
import { DrawnDialog, type RepeatDrawButton } from '#features/draws/wishTree/view/DrawnDialog';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LimitLotteryProxy } from '../LimitLotteryProxy';

/** Prizes of a draw in the clothes lottery, with a button to draw again. */
export class LimitLotteryDressDetailDialog extends DrawnDialog<
  readonly [items: readonly ItemVO[], closed: null, origin: null, isOne: boolean]
> {
  protected again(): RepeatDrawButton | null {
    const record = LimitLotteryProxy.re.records.ongoing;
    if (!record) return null;
    const times = this.args[3] ? 1 : 10;
    const isFree = times === 1 && LimitLotteryProxy.re.isFree(record);
    return {
      label: times === 1 ? Language.drawOneAgain : Language.drawTenAgain,
      cost: isFree ? [] : LimitLotteryProxy.re.costOf(record, times),
      run: () =>
        ViewMgr.it.getMediator('LimitLotteryView')
          ? EventCenter.event(NotifyName.LimitLottery_Draw, times)
          : ViewMgr.it.push('LimitLotteryView'),
    };
  }
}
