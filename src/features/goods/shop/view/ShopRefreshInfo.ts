import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { ActivityCopyPriceRefMgr } from '#data/ref/tables/CommonRefs';
import { eShopType } from '#framework/enums/shops';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { isDiamondPrice } from '#kit/view/setBuyButtonSkin';
import type { CmdShopRefreshInfo } from '#protocol/net';
import { ShopProxy } from '../ShopProxy';
import { ShopRefMgr } from '../ShopRefs';
import { shopRefreshCost } from '../ShopRules';

const FREE = 0;

/** Option to refresh the goods of a shop: free, or for a price that can rise. */
export class ShopRefreshInfo {
  private constructor(
    readonly type: number,
    readonly cur: number,
    readonly max: number,
    private readonly diamondCount = 0,
  ) {}

  /**
   * Returns all ways to refresh a shop's goods: the free one first, then the paid ones in the order of
   * `refreshCostSort`.
   */
  static parse(shopId: number, { freeRefreshCount, info }: CmdShopRefreshInfo): ShopRefreshInfo[] {
    const { isDiamond } = ShopRefreshInfo;
    const paid = info.reduce((sum, { refreshCount }) => sum + refreshCount, 0);
    const diamonds = info.findLast(({ type }) => isDiamond(type))?.refreshCount ?? 0;
    const max = ShopProxy.re.getShopRefreshCount(shopId, 1);
    const kinds = ShopRefMgr.it.getShopRefById(shopId)?.refreshCostSort.split(',').filter(Boolean).map(Number) ?? [];
    return [
      new ShopRefreshInfo(FREE, freeRefreshCount, ShopProxy.re.getShopRefreshCount(shopId, FREE)),
      ...kinds.map((kind) => {
        const isUncounted = kind === eShopType.Talent && !isDiamond(kind);
        return new ShopRefreshInfo(kind, isUncounted ? 0 : paid, max, diamonds);
      }),
    ];
  }

  /** Returns the refresh option to show: the first one that the player can use now, or else the last one. */
  static current(options: readonly ShopRefreshInfo[]): ShopRefreshInfo {
    return options.find(({ canRefresh }) => canRefresh) ?? options.at(-1)!;
  }

  static isDiamond(kind: number): boolean {
    return ActivityCopyPriceRefMgr.it
      .getActivityCopyPriceRefList()
      .some(({ type, cost }) => type === kind && isDiamondPrice(ItemUtils.design2itemList(cost)[0]));
  }

  get isFree(): boolean {
    return this.type === FREE;
  }

  get lack(): number {
    return this.max - this.cur;
  }

  get cost(): ItemVO | null {
    if (this.isFree) return null;
    const paid = ShopRefreshInfo.isDiamond(this.type) ? this.diamondCount : 0;
    const rows = ActivityCopyPriceRefMgr.it.getActivityCopyPriceRefList();
    return ItemUtils.design2itemList(shopRefreshCost(rows, this.type, paid))[0] ?? null;
  }

  get isCostEnough(): boolean {
    return this.cost === null || ItemUtils.isCostEnough([this.cost]);
  }

  get canRefresh(): boolean {
    return this.lack > 0 && this.isCostEnough;
  }

  getRefreshTips(): string {
    return `${this.isFree ? Language.p77 : Language.p78}:`;
  }

  /** Calls `refresh`. If the refresh costs diamonds, the player has to confirm first. */
  confirmCheck(refresh: () => void): void {
    const { cost } = this;
    if (isDiamondPrice(cost)) ViewMgr.it.push('ShopConfirmRefreshView', [cost!.count, refresh]);
    else refresh();
  }
}
