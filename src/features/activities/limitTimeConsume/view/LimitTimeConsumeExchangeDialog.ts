import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { TileData } from '#kit/cell/Tile';
import { askBuyCount } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { LimitTimeConsumeExchangeDialogUI } from '#ui/limitTimeConsume/LimitTimeConsumeExchangeDialog';
import type { ConsumeContest, ConsumeContestApi } from '../ConsumeContest';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import { type ContestExchange, exchangeKey } from '../LimitTimeConsumeRules';

/** Dialog in which players exchange contest points for items, even after the contest has ended. */
export class LimitTimeConsumeExchangeDialog extends view(LimitTimeConsumeExchangeDialogUI)<string> {
  protected get contests(): ConsumeContestApi {
    return LimitTimeConsumeProxy.re.contests;
  }

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    const activity = bindActivity(this, this.args);
    if (activity) this.ui.timeLine.until(activity[this.contests.until]);
  }

  protected override updateUI(): void {
    const contest = this.contests.get(this.args);
    if (!contest) return;
    const { imgPoints, lbScore, list } = this.ui;
    imgPoints.skin = contest.purse.getItemIcon();
    lbScore.text = contest.purse.getBriefCount();
    list.array = contest.exchanges.map((row) => this.tile(contest, row));
  }

  private tile(contest: ConsumeContest, row: ContestExchange): TileData {
    const item = ItemUtils.design2itemList(row.reward)[0]!;
    const price = contest.priceOf(row);
    const left = contest.exchangesLeft(row);
    const exchange = async (control: Node): Promise<void> => {
      const { count: budget } = contest.purse;
      if (budget < price.count) {
        gameHooks.showTips(Language.p507);
        return;
      }
      const { p345: tip, p868: maxLabel } = Language;
      const count = await askBuyCount({ goods: item, price, budget, max: left, maxLabel, tip });
      const { exchange: send } = this.contests;
      if (count > 0) await submit(control, () => send(contest.activityId, exchangeKey(row), count));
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
