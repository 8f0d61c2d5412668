import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { type Listens, on } from '#framework/facade/Bodies';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { TileRow } from '#kit/cell/Tile';
import { askCount } from '#kit/view/ask';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { LimitTimeConsumeExchangeDialogUI } from '#ui/limitTimeConsume/LimitTimeConsumeExchangeDialog';
import { activityView } from '../../activity/view/activityView';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import { type Exchange, exchangeKey } from '../LimitTimeConsumeRules';
import type { LimitTimeConsumeVO } from '../LimitTimeConsumeVO';

/** Trades the points of a contest, until its rewards are gone. */
export class LimitTimeConsumeExchangeDialog extends view(LimitTimeConsumeExchangeDialogUI)<string> {
  protected override listens(): Listens {
    return on([CmdCode.LimitRankActivityExchange, CmdCode.ItemBc], this.updateUI);
  }

  protected override onInitUI(): void {
    const activity = activityView(this, this.args);
    if (activity) this.ui.timeLine.until(activity.awardEndTime);
  }

  protected override updateUI(): void {
    const contest = LimitTimeConsumeProxy.re.getInfo(this.args);
    if (!contest) return;
    const { exchangeItem } = contest.type;
    const { imgPoints, lbScore, list } = this.ui;
    imgPoints.skin = new ItemVO(exchangeItem).getItemIcon();
    lbScore.text = `${ItemUtils.getResItemNum(exchangeItem)}`;
    list.array = contest.exchanges.map((row) => this.tile(contest, row));
  }

  private tile(contest: LimitTimeConsumeVO, row: Exchange): TileRow {
    const item = ItemUtils.design2itemList(row.reward)[0]!;
    const price = ItemUtils.design2itemList(row.cost)[0]!;
    const left = contest.exchangesLeft(row);
    const exchange = async (control: Node): Promise<void> => {
      if (price.getBagCount() < price.count) {
        gameHooks.showTips(Language.p507);
        return;
      }
      const count = await askCount({ goods: item, price, max: left });
      const { re } = LimitTimeConsumeProxy;
      if (count > 0)
        await ask(control, () => re.sendLimitRankActivityExchange(contest.activityId, exchangeKey(row), count));
    };
    return {
      name: item.itemName,
      item,
      note: StringUtil.format(Language.exchangesLeft, left),
      price,
      state: left > 0 ? 'open' : 'soldOut',
      tap: (control) => void exchange(control),
    };
  }
}
