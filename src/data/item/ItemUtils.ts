import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eITEM_TYPE } from '#framework/enums/items';
import { AppFacade } from '#framework/facade/AppFacade';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { MessageBody } from '#protocol/message';
import type { CmdItemSplitVO, CmdItemVO } from '#protocol/net';
import { dataHooks } from '../hooks';
import { ItemRefMgr, type RewardGroupRef, RewardGroupRefMgr } from '../ref/tables/ItemRefs';
import { ItemProxy } from './ItemProxy';
import { ItemVO } from './ItemVO';
import { type Goods, parseRewards } from './rewardText';

/** Tap that caused an action, such as opening a dialog. Passed on for analytics. `target` is the tapped control. */
export type Tap = { readonly target?: unknown } | null;

/** Cost of an action: items, or a text of the design tables such as "1_100011_5" (5 items with id 100011). */
export type Cost = string | readonly ItemVO[] | null | undefined;

export interface ItemDetailOptions {
  /** Shows buttons such as "use" and "sell" in the common item dialog. Default: false. */
  readonly operation?: boolean;
  /** Shows where to get the item (default). If false, the item opens in the common item dialog, without its sources. */
  readonly ways?: boolean;
  readonly fromPage?: unknown;
  readonly tap?: Tap;
}

const SCREEN_NAMES: Readonly<Record<number, string>> = {
  [eITEM_TYPE.clothes]: 'DressDetailView',
  [eITEM_TYPE.vehicle]: 'VehicleDetailView',
  [eITEM_TYPE.suit]: 'DressSuitUpgradeView',
  [eITEM_TYPE.talent]: 'TalentDetailedView',
};

export class ItemUtils {
  static design2itemList(text: string | null | undefined, fromPage?: unknown): ItemVO[] {
    return parseRewards(text).map(({ type, id, count }) =>
      Object.assign(new ItemVO(id, count), { rewardGroup: type === 2, fromPage }),
    );
  }

  static server2itemList(records: readonly MessageBody<CmdItemVO>[] | null | undefined): ItemVO[] {
    return (records ?? []).map((record) => new ItemVO().server2client(record));
  }

  static goods2itemList(goods: readonly Goods[]): ItemVO[] {
    return goods.map(({ id, count }) => new ItemVO(id, count));
  }

  static getItemById(text: string, itemId: number): ItemVO | null {
    const entry = parseRewards(text).find(({ id }) => id === itemId);
    return entry ? new ItemVO(itemId, entry.count) : null;
  }

  /** Returns the items of a reward text for a preview. Reward groups only add items with `isShowPreview`. */
  static getPreviewItem(text: string): ItemVO[] {
    return parseRewards(text).flatMap(({ type, id, count }) => {
      if (type === 1) return new ItemVO(id, count);
      if (type !== 2) return [];
      return ItemUtils.getRewardRefByGroupId(id)
        .filter((row) => row.isShowPreview === 1)
        .map((row) => Object.assign(new ItemVO(row.itemId, row.amount), { rewardGroupWeight: row.weight }));
    });
  }

  static getRewardRefByGroupId(groupId: number): RewardGroupRef[] {
    return RewardGroupRefMgr.it.getRewardGroupRefList().filter((row) => row.rewardGroupId === groupId);
  }

  /** Adds items to a list and sums the counts of equal ones. */
  static addItem(list: ItemVO[], more: readonly ItemVO[]): void {
    for (const item of more) {
      const known = list.find(({ itemRefId }) => itemRefId === item.itemRefId);
      if (known) known.count += item.count;
      else list.push(item);
    }
  }

  static setItemSplitVOs(items: readonly ItemVO[]): MessageBody<CmdItemSplitVO>[] {
    return items.map(({ itemRefId, count }) => ({ refId: itemRefId, count }));
  }

  /** Calculates what the player would get for selling the items. Doesn't sell them. */
  static itemSell(items: readonly ItemVO[]): ItemVO[] {
    const yields: ItemVO[] = [];
    for (const item of items) {
      const price = parseRewards(item.getItemConfig()?.price);
      ItemUtils.addItem(
        yields,
        price.map(({ id, count }) => new ItemVO(id, count * item.count)),
      );
    }
    return yields;
  }

  static getResItemNum(itemId: number): number {
    const type = ItemRefMgr.it.getItemRef(itemId)?.type;
    if (type === undefined) return 0;
    if (type === eITEM_TYPE.vehicle) return dataHooks.idleVehicles(itemId);
    if (type === eITEM_TYPE.pet) return dataHooks.idlePets(itemId);
    return ItemProxy.re.getItemCountFromRefId(itemId);
  }

  /**
   * Whether the player can pay `cost` × `times` × `multiple`. If not, calls `short` with the index of the first item
   * that the player has too few of.
   */
  static isCostEnough(cost: Cost, times = 1, multiple = 1, short?: ((index: number) => void) | null): boolean {
    const index = costItems(cost).findIndex(
      ({ itemRefId, count }) => ItemUtils.getResItemNum(itemRefId) < count * times * multiple,
    );
    if (index >= 0) short?.(index);
    return index < 0;
  }

  /** Like `isCostEnough`, but also shows a tip and the item's details if the player has too few of an item. */
  static checkAndShowConsumeEnough(cost: Cost, times = 1, multiple = 1, tap: Tap = null): boolean {
    const items = costItems(cost);
    return ItemUtils.isCostEnough(items, times, multiple, (index) => {
      const item = items[index]!;
      const isActivityItem = item.type === eITEM_TYPE.dyActivityItem;
      gameHooks.showTips(isActivityItem ? Language.y187 : item.itemName + Language.p16);
      if (!isActivityItem && item.itemRefId !== eCURRENCY_INITIAL_TYPE.DOLLAR) {
        ItemUtils.showCustomItemDetail(item, { tap });
      }
      EventCenter.event(NotifyName.ITEM_NOT_ENOUGH, item.itemRefId);
    });
  }

  static checkAndShowConsumeEnoughWithLog(cost: Cost, tap: Tap): boolean {
    return ItemUtils.checkAndShowConsumeEnough(cost, 1, 1, tap);
  }

  static showCommonItemDetail(
    item: ItemVO,
    { operation = false, ways = true, fromPage }: ItemDetailOptions = {},
  ): void {
    dataHooks.showItemInfo(item, operation, ways, fromPage);
  }

  /** Opens the detail view for the item's type, or the common item dialog if the type has none. */
  static showCustomItemDetail(item: ItemVO | null | undefined, options: ItemDetailOptions = {}): void {
    if (!item) return;
    if (options.ways === false) {
      ItemUtils.showCommonItemDetail(item, options);
      return;
    }
    const type = item.getItemConfig()?.type;
    if (type === undefined) return;
    const target = options.tap?.target;
    if (target) {
      const views = [SCREEN_NAMES[type] ?? 'ItemInfoDialog'];
      AppFacade.it.sendNotification(VZNotifyName.SEND_BE_NET_BIND_VIEW_CMD, { target, views });
    }
    const open = dataHooks.itemScreens.get(type);
    if (open) open(Object.assign(item, { fromPage: options.fromPage ?? item.fromPage }));
    else ItemUtils.showCommonItemDetail(item, options);
  }

  static showCustomItemDetailWithLog(item: ItemVO, tap: Tap): void {
    ItemUtils.showCustomItemDetail(item, { tap });
  }

  static showCustomItemDetailFrom(item: ItemVO, fromPage: unknown, tap: Tap): void {
    ItemUtils.showCustomItemDetail(item, { fromPage, tap });
  }

  static getItemName(itemId: number): string {
    return ItemRefMgr.it.getItemRef(itemId)?.name ?? '';
  }

  static showDiamondNotEnoughTips(): void {
    gameHooks.showTips(Language.p460);
  }

  static showItemGetWay(itemId: number): void {
    ItemUtils.showCommonItemDetail(new ItemVO(itemId));
  }

  /** Helps a player without enough money: offers items that give money, or shows where to get them. */
  static moneyNotEnough(): void {
    const card = eCURRENCY_INITIAL_TYPE.GOLD_SURFACE;
    if (ItemUtils.getResItemNum(card) > 0) dataHooks.showMoneyCards();
    else ItemUtils.showItemGetWay(card);
  }
}

function costItems(cost: Cost): readonly ItemVO[] {
  return typeof cost === 'object' && cost ? cost : ItemUtils.design2itemList(cost);
}
