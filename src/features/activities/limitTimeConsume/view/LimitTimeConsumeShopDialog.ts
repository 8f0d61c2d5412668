import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { TileData } from '#kit/cell/Tile';
import { kitHooks } from '#kit/hooks';
import { askBuyCount } from '#kit/view/ask';
import { bindTabs } from '#kit/view/bindTabs';
import { closeAt } from '#kit/view/closeAt';
import { submit } from '#kit/view/tap';
import { LimitTimeConsumeShopDialogUI } from '#ui/limitTimeConsume/LimitTimeConsumeShopDialog';
import type { ConsumeContest, ConsumeContestApi } from '../ConsumeContest';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import type { ContestWare } from '../LimitTimeConsumeRules';

type Args = readonly [
  activityId: string,
  /** Tab to open first: 0 = shop, 1 = items that the player owns. */
  tab?: number,
  /** Called with the item that the player selects for use. */
  choose?: (itemId: number) => void,
];

const MAX_PURCHASE = 999;

/** Shop of a contest, with a second tab for the items that the player owns. */
export class LimitTimeConsumeShopDialog extends view(LimitTimeConsumeShopDialogUI)<Args> {
  private shown = 0;

  protected get contests(): ConsumeContestApi {
    return LimitTimeConsumeProxy.re.contests;
  }

  protected override listens(): EventHandlers {
    return onActivityChange(() => this.fill());
  }

  protected override onInitUI(): void {
    const [activityId, first = 0] = this.args;
    const contest = this.contests.get(activityId);
    const activity = bindActivity(this, activityId);
    if (!activity || !contest) return;
    // Close the shop when the contest ends: items bought later couldn't be used for score.
    closeAt(this, activity.endTime);
    bindTabs(this.ui.tab, [Language.lampShop, Language.ownLamps], {
      label: (name) => name,
      first: contest.useList.length > 0 ? first : 0,
      select: (_, index) => {
        this.shown = index;
        this.fill();
      },
    });
  }

  private fill(): void {
    const contest = this.contests.get(this.args[0]);
    if (!contest) return;
    const { hasItemRed, useList, wares } = contest;
    const ware = ({ itemRefId }: ItemVO): ContestWare => wares.find(({ refId }) => refId === itemRefId)!;
    this.ui.list.array =
      this.shown === 0
        ? wares.map((one) => this.forSale(contest, one))
        : useList.map((item) => this.owned(contest, item, ware(item)));
    RPMgr.setIcon(hasItemRed, this.ui.tab.items[0]!);
  }

  private forSale(contest: ConsumeContest, ware: ContestWare): TileData {
    const [price] = ItemUtils.design2itemList(ware.price);
    const left = contest.stockOf(ware);
    const score = contest.scoreOf(ware);
    const charged = `${GlobalData.player.cumulativeChargeDaily}/${ware.vipExp}`;
    return {
      name: new ItemVO(ware.refId).itemName,
      item: new ItemVO(ware.refId, price ? 0 : ware.amount),
      note: StringUtil.format(price ? Language.lampForSale : Language.lampForCharge, score, price ? left : charged),
      price: price ?? (contest.isGiven(ware) ? null : Language.BtnText.Goto),
      state: left === 0 ? 'soldOut' : contest.calls(ware) ? 'ready' : 'open',
      tap: (control) => void (price ? this.buy(control, contest, ware, price) : this.take(control, contest, ware)),
    };
  }

  private async buy(control: Node, contest: ConsumeContest, ware: ContestWare, price: ItemVO): Promise<void> {
    if (!ItemUtils.checkAndShowConsumeEnough([price])) return;
    const max = Math.min(contest.stockOf(ware), MAX_PURCHASE);
    const count = await askBuyCount({ goods: new ItemVO(ware.refId, 1), price, max });
    if (count > 0) await submit(control, () => this.contests.buy(contest.activityId, ware.refId, count));
  }

  /**
   * Claims a free shop item. If the player hasn't paid enough today to get the item for free, opens the payment page
   * instead.
   */
  private async take(control: Node, { activityId, isGiven }: ConsumeContest, ware: ContestWare): Promise<void> {
    if (isGiven(ware)) await submit(control, () => this.contests.buy(activityId, ware.refId, ware.amount));
    else kitHooks.showRecharge(0);
  }

  private owned(contest: ConsumeContest, item: ItemVO, ware: ContestWare): TileData {
    const [, , choose] = this.args;
    const take = (): void => {
      this.destroy();
      choose?.(item.itemRefId);
    };
    return {
      name: item.itemName,
      item,
      note: StringUtil.format(Language.lampScore, contest.scoreOf(ware)),
      ...(choose && { state: 'ready', tap: take }),
    };
  }
}
