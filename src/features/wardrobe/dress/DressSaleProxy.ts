import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { CommonProxy } from '#data/player/CommonProxy';
import type { RowOf } from '#data/ref/table';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import { readActivityRows } from '#features/activities/activity/readActivityRows';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { StateProxy } from '#framework/facade/StateProxy';
import { handleBroadcast, request } from '#framework/net/request';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdGarmentShopInfo, type CmdGarmentShopItem } from '#protocol/net';
import { garmentShopConfigRef, garmentShopRef, garmentTabRef } from './tables';

/** Tab of the clothes sale, an activity that sells single pieces of clothing for a limited time. */
export type SaleTab = RowOf<typeof garmentTabRef>;
/** Goods of the clothes sale, an activity that sells single pieces of clothing for a limited time. */
export type SaleGoods = RowOf<typeof garmentShopRef>;

interface Sale extends Partial<RowOf<typeof garmentShopConfigRef>> {
  readonly activityId: string;
  readonly tabs: readonly SaleTab[];
  readonly goods: readonly SaleGoods[];
}

interface State {
  sale: Sale | null;
  shopInfo: CmdGarmentShopInfo | null;
}

const seenKey = (activityId: string): string => `RPDressSale${activityId}`;

/** Client state of the clothes sale, an activity that sells single pieces of clothing for a limited time. */
export class DressSaleProxy extends StateProxy<State> {
  static override readonly NAME: string = 'DressSaleProxy';
  declare static readonly re: DressSaleProxy;

  protected fresh(): State {
    return { sale: null, shopInfo: null };
  }

  override onRegister(): void {
    handleBroadcast(CmdCode.GarmentShopBuyBc, this, this.keep);
    AppFacade.it.listen(this, {
      // Discard the cached sale: the server sends all activities after a login, a reconnect and at midnight.
      [DynamicActivityNames.ACTIVITY_ALL_REFRESH]: () => {
        this.state.sale = null;
        if (this.info && OpenMgr.checkOpenId(eOpenRefId.DressSale)) void this.sendGarmentShopInfo();
      },
      [DynamicActivityNames.ACTIVITY_ADD]: (activityId) => {
        if (this.info?.activityId !== activityId) return;
        this.state.sale = null;
        void this.sendGarmentShopInfo();
        AppFacade.it.tell(NotifyName.DressSaleAdd);
      },
      [DynamicActivityNames.ACTIVITY_REMOVE]: ({ activityId }) => {
        if (this.state.sale?.activityId !== activityId) return;
        void this.markSeen();
        this.clear();
        AppFacade.it.tell(NotifyName.DressSaleRemove);
      },
    });
  }

  /** Current clothes sale with its tabs and goods. Null if no sale is running. */
  get info(): Sale | null {
    if (!this.state.sale) {
      const [activity] = DynamicActivityProxy.re.getActivityVOs(CmdEnumActivityType.GarmentShop);
      if (activity) this.loadSale(activity);
    }
    return this.state.sale;
  }

  /** Reads the tabs and goods of the sale from the data of the activity. */
  private loadSale(activity: DynamicActivityVO): void {
    this.state.sale = {
      ...readActivityRows(activity, garmentShopConfigRef).at(-1),
      activityId: activity.activityId,
      tabs: readActivityRows(activity, garmentTabRef),
      goods: readActivityRows(activity, garmentShopRef),
    };
  }

  getTotalCount(): number {
    return this.info?.activeCount ?? 0;
  }

  getReward(): ItemVO | undefined {
    return ItemUtils.design2itemList(this.info?.activeReward)[0];
  }

  getTabRefs(): readonly SaleTab[] {
    return this.info?.tabs ?? [];
  }

  getShopRefs(tab: number): SaleGoods[] {
    return this.info?.goods.filter(({ area }) => area === tab) ?? [];
  }

  getCount(): number {
    return this.state.shopInfo?.nowCount ?? 0;
  }

  /** Number of pieces in the sale that the player doesn't own. */
  countMissing(): number {
    return this.info?.goods.filter(({ reward }) => !ItemUtils.isCostEnough(reward)).length ?? 0;
  }

  getItem(refId: number): CmdGarmentShopItem | undefined {
    return this.state.shopInfo?.shopItems.find((item) => item.refId === refId);
  }

  isBought(refId: number): boolean {
    return (this.getItem(refId)?.buyCount ?? 0) > 0;
  }

  /** Whether the player has opened this sale before. */
  get isSeen(): boolean {
    return !!this.info && CommonProxy.re.getJson(seenKey(this.info.activityId), false);
  }

  async markSeen(): Promise<void> {
    const { sale } = this.state;
    if (sale) await CommonProxy.re.sendPlayerAppendInfoSave(seenKey(sale.activityId), JSON.stringify(true), true);
  }

  sendGarmentShopInfo = () => request(CmdCode.GarmentShopInfo, { activityId: this.activityId }, this.keep);

  sendGarmentShopItemBuy = (refId: number) =>
    request(CmdCode.GarmentShopItemBuy, { activityId: this.activityId, refId }, this.keep);

  private get activityId(): string {
    return this.info?.activityId ?? '';
  }

  private keep = ({ shopInfo }: { readonly shopInfo: CmdGarmentShopInfo | null }): void => {
    this.state.shopInfo = shopInfo;
  };
}
