import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import type { Node } from '#engine/Node';
import { type Listens, on } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { TileRow } from '#kit/cell/Tile';
import { askCount } from '#kit/view/ask';
import { bindTabs } from '#kit/view/bindTabs';
import { ask } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { LimitTimeConsumeShopDialogUI } from '#ui/limitTimeConsume/LimitTimeConsumeShopDialog';
import { activityView } from '../../activity/view/activityView';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import type { Ware } from '../LimitTimeConsumeRules';
import type { LimitTimeConsumeVO } from '../LimitTimeConsumeVO';

type Args = readonly [
  activityId: string,
  /** 0: the shop; 1: what she owns. */
  tab?: number,
  /** Takes the item that she chose to use. */
  choose?: (itemId: number) => void,
];

const MOST = 999;

export const scoreOf = ({ useReward }: Ware): number => ItemUtils.design2itemList(useReward)[0]?.count ?? 0;

/** What can be used in a contest: for sale, and hers. */
export class LimitTimeConsumeShopDialog extends view(LimitTimeConsumeShopDialogUI)<Args> {
  private shown = 0;

  protected override listens(): Listens {
    return on([CmdCode.LimitRankActivityBuy, CmdCode.ItemBc], () => this.fill());
  }

  protected override onInitUI(): void {
    const [activityId, first = 0] = this.args;
    const contest = LimitTimeConsumeProxy.re.getInfo(activityId);
    if (!activityView(this, activityId) || !contest) return;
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
    const contest = LimitTimeConsumeProxy.re.getInfo(this.args[0]);
    if (!contest) return;
    const { useList, wares } = contest;
    const ware = ({ itemRefId }: ItemVO): Ware => wares.find(({ refId }) => refId === itemRefId)!;
    this.ui.list.array =
      this.shown === 0
        ? wares.map((one) => this.forSale(contest, one))
        : useList.map((item) => this.owned(item, ware(item)));
    this.ui.boxNone.visible = this.ui.list.array.length === 0;
  }

  private forSale(contest: LimitTimeConsumeVO, ware: Ware): TileRow {
    const [price] = ItemUtils.design2itemList(ware.price);
    const item = new ItemVO(ware.refId, 1);
    const left = contest.stockOf(ware);
    const buy = async (control: Node): Promise<void> => {
      if (!ItemUtils.checkAndShowConsumeEnough([price!])) return;
      const count = await askCount({ goods: item, price: price!, max: Math.min(left, MOST) });
      const { re } = LimitTimeConsumeProxy;
      if (count > 0) await ask(control, () => re.sendLimitRankActivityBuy(contest.activityId, ware.refId, count));
    };
    return {
      name: item.itemName,
      item: new ItemVO(ware.refId, 0),
      note: StringUtil.format(Language.lampForSale, scoreOf(ware), left),
      price: price!,
      state: left > 0 ? 'open' : 'soldOut',
      tap: (control) => void buy(control),
    };
  }

  private owned(item: ItemVO, ware: Ware): TileRow {
    const [, , choose] = this.args;
    const take = (): void => {
      this.destroy();
      choose?.(item.itemRefId);
    };
    return {
      name: item.itemName,
      item,
      note: StringUtil.format(Language.lampScore, scoreOf(ware)),
      ...(choose && { state: 'ready', tap: take }),
    };
  }
}
