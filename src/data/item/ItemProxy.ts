import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eEFFECT_TYPE, eUSE_TYPE } from '#framework/enums/items';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseProxy } from '#framework/facade/BaseProxy';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SysLog } from '#framework/log/loggers';
import { request } from '#framework/net/request';
import { SocketMgr } from '#framework/net/SocketMgr';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { type CmdItemBC, type CmdItemSplitVO, CmdItemType, type CmdItemUseRspMsg, type CmdItemVO } from '#protocol/net';
import { dataHooks } from '../hooks';
import { type ItemComposeRef, ItemComposeRefMgr, type ItemRef, ItemRefMgr } from '../ref/tables/ItemRefs';
import { ItemUtils } from './ItemUtils';
import { type CdkInfo, ItemVO } from './ItemVO';
import { parseRewards } from './rewardText';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /** Ids of all changed items. */
    [CmdCode.ItemBc]: readonly number[];
    /** Id of the item whose count was reloaded. */
    [CmdCode.ItemTarget]: number;
    [CmdCode.ItemUse]: readonly [itemId: number, count: number];
    [NotifyName.ItemRefresh]: ItemVO;
    [NotifyName.ITEM_FREQUENTLY_CHANGED]: ItemVO | undefined;
    /** Id of the item that the player has too few of. */
    [NotifyName.ITEM_NOT_ENOUGH]: number;
    /** Event after the income of all shops has changed, with the income per minute before and after the change. */
    [NotifyName.FIGHT_ATTR_CHANGE_TIP]: readonly [before: number, after: number];
  }
}

type Id = number | string;

/** Items whose use shows a short message instead of the reward dialog. */
const USED_WITHOUT_REWARD: readonly number[] = [
  eCURRENCY_INITIAL_TYPE.INJECTION_CARD,
  eCURRENCY_INITIAL_TYPE.CUOSHANGMENGPIAO,
];

/** Item types that aren't stored in the bag. Broadcasts of their changes still notify listeners. */
const NOT_IN_BAG: readonly CmdItemType[] = [CmdItemType.vehicle, CmdItemType.pet];

/** The player's bag, with one record per item id. `BagProxy` splits the records into stacks for the bag view. */
export class ItemProxy extends BaseProxy {
  static override readonly NAME: string = 'ItemProxy';
  declare static readonly re: ItemProxy;

  private readonly bag = new Map<number, ItemVO>();
  /** Gift codes by `uuid`. They are kept outside of the bag, because they all have the same item id. */
  private readonly gifts = new Map<string, ItemVO>();
  private furniture: number[] = [];

  override onRegister(): void {
    SocketMgr.it.on(CmdCode.ItemBc, this, this.onItemBc);
    // Listen on the facade, not on the socket: the facade reports a new hour only after the server time was synced.
    AppFacade.it.listen(this, { [CmdCode.HourRefreshBc]: this.dropExpiredGifts });
  }

  override clear(): void {
    this.bag.clear();
    this.gifts.clear();
    this.furniture = [];
  }

  getItemVO(itemId: Id): ItemVO | null {
    return this.bag.get(Number(itemId)) ?? null;
  }

  getItemFromRefId(itemId: Id): ItemVO | null {
    return this.getItemVO(itemId);
  }

  /** Whether the bag has a record of the item. The record stays when the item is used up; its count is then 0. */
  hasItem(itemId: Id): boolean {
    return this.bag.has(Number(itemId));
  }

  getCount(itemId: Id): number {
    return this.getItemVO(itemId)?.count ?? 0;
  }

  getItemCountFromRefId(itemId: Id): number {
    return this.getCount(itemId);
  }

  getItemVOs(): ItemVO[] {
    return [...this.bag.values()];
  }

  getTypeItemVOs(...types: readonly number[]): ItemVO[] {
    return this.getConditionItemVOs(types);
  }

  /** Items in the bag with these types and qualities (`orders`). No `orders` = any quality, no `types` = no items. */
  getConditionItemVOs(types: readonly number[] = [], orders: readonly number[] = []): ItemVO[] {
    return this.getItemVOs().filter(
      (item) => types.includes(item.type) && (orders.length === 0 || orders.includes(item.order)),
    );
  }

  getFurnitureCount(order: number): number {
    return this.furniture[order] ?? 0;
  }

  getCdkGifts(): ItemVO[] {
    return [...this.gifts.values()];
  }

  hasCdkGiftsRp(): boolean {
    return this.getCdkGifts().some((gift) => gift.cdkShowRp());
  }

  isItemCanCompose(row: ItemRef): boolean {
    return this.getItemComposeRef(row) !== null;
  }

  /** Recipe in which the item is an ingredient, not the result. If there are several, returns the last one. */
  getItemComposeRef({ refId }: ItemRef): ItemComposeRef | null {
    const uses = (recipe: ItemComposeRef): boolean => parseRewards(recipe.consumeGoods).some(({ id }) => id === refId);
    return ItemComposeRefMgr.it.getItemComposeRef().findLast(uses) ?? null;
  }

  /** Adds `change` to an item's count until the server sends the new count. Used for money that the shops earn. */
  setItemNum(itemId: number, change: number): void {
    const item = this.getItemVO(itemId);
    if (item) item.count += change;
    else this.bag.set(itemId, new ItemVO(itemId, change));
    AppFacade.it.eventAll(NotifyName.ITEM_FREQUENTLY_CHANGED, item ?? undefined);
  }

  async sendItemList(itemType: readonly CmdItemType[]): Promise<void> {
    let before: readonly ItemVO[] = [];
    await request(CmdCode.ItemList, { itemType: [...itemType] }, ({ item }) => {
      before = this.getOwnedItems();
      this.bag.clear();
      this.gifts.clear();
      for (const record of item) {
        const isGift = record.itemType === CmdItemType.cdkeyGift && !!record.ext;
        if (isGift) this.updateGift(record);
        else this.addToBag(record);
      }
    });
    this.countFurniture();
    if (before.length > 0) this.notifyMissedChanges(before);
  }

  /**
   * Notifies listeners of items that changed while the client was disconnected, because some servers don't resend
   * missed broadcasts.
   */
  private notifyMissedChanges(before: readonly ItemVO[]): void {
    const now = this.getOwnedItems();
    const keyOf = ({ cdkInfo, itemRefId }: ItemVO): Id => cdkInfo?.uuid ?? itemRefId;
    const kept = new Set(now.map(keyOf));
    const gone = before.filter((item) => item.count > 0 && !kept.has(keyOf(item)));
    const counts = new Map(before.map((item) => [keyOf(item), item.count]));
    const moved = now.filter((item) => item.count !== (counts.get(keyOf(item)) ?? 0));
    const changed = [...moved, ...gone.map(({ itemRefId }) => new ItemVO(itemRefId, 0))];
    if (changed.length > 0) this.notifyChanged(changed);
  }

  /** All items of the bag, including gift codes. */
  private getOwnedItems(): ItemVO[] {
    return [...this.getItemVOs(), ...this.getCdkGifts()];
  }

  async sendItemUse(itemRefId: number, useCount: number, extParams = ''): Promise<void> {
    const answer = await SocketMgr.it.send(CmdCode.ItemUse, { itemRefId, useCount, extParams });
    this.onItemUsed(answer, [itemRefId, useCount]);
  }

  sendItemSale = (itemRefId: number, saleCount: number) => request(CmdCode.ItemSale, { itemRefId, saleCount });
  sendItemCompound = (refId: number, count: number) => request(CmdCode.ItemCompound, { refId, count });
  sendItemSplit = (split: MessageBody<CmdItemSplitVO>[]) => request(CmdCode.ItemSplit, { split });

  /** Requests the current count of an item that the server refills, such as the attempts at the guild trial. */
  async sendItemTarget(refId: number): Promise<void> {
    const { item } = await SocketMgr.it.send(CmdCode.ItemTarget, { refId });
    if (item) this.bag.set(refId, new ItemVO().server2client(item));
    AppFacade.it.eventAll(CmdCode.ItemTarget, refId);
  }

  private onItemUsed({ itemRefId, reward }: CmdItemUseRspMsg, sent: readonly [id: number, count: number]): void {
    ViewMgr.it.popByName('ItemInfoDialog');
    ViewMgr.it.popByName('ItemUseDialog');
    const row = ItemRefMgr.it.getItemRef(itemRefId);
    const isGiven = row?.useType === eUSE_TYPE.directUse || row?.useType === eUSE_TYPE.getItemUse;
    if (isGiven && row.effectType === eEFFECT_TYPE.intimacy) return;
    if (USED_WITHOUT_REWARD.includes(itemRefId)) {
      gameHooks.showTips(Language.c55);
      return;
    }
    dataHooks.showReward(ItemUtils.server2itemList(reward));
    AppFacade.it.eventAll(CmdCode.ItemUse, sent);
  }

  private addToBag(record: CmdItemVO): void {
    if (record.itemType === CmdItemType.cdkeyGift) logInvalidGift(record);
    const item = new ItemVO().server2client(record);
    const known = this.bag.get(item.itemRefId);
    if (known) known.count += item.count;
    else this.bag.set(item.itemRefId, item);
  }

  /** The broadcast contains the new count of each changed item, not the difference. */
  private onItemBc({ itemList }: CmdItemBC): void {
    const changed: number[] = [];
    const refreshed: ItemVO[] = [];
    for (const record of itemList) {
      if (record.itemType === CmdItemType.cdkeyGift) {
        if (this.updateGift(record)) changed.push(record.itemRefId);
        continue;
      }
      changed.push(record.itemRefId);
      if (NOT_IN_BAG.includes(record.itemType)) continue;
      const item = (this.bag.get(record.itemRefId) ?? new ItemVO()).server2client(record);
      this.bag.set(item.itemRefId, item);
      refreshed.push(item);
    }
    this.notifyChanged(refreshed, changed);
    if (itemList.some(({ itemType }) => itemType === CmdItemType.furniture)) this.countFurniture();
  }

  private notifyChanged(items: readonly ItemVO[], ids = items.map(({ itemRefId }) => itemRefId)): void {
    for (const item of items) AppFacade.it.sendNotification(NotifyName.ItemRefresh, item);
    AppFacade.it.tell(CmdCode.ItemBc, ids);
  }

  /** Stores a gift code, or removes it if its count is 0. Returns false if the record contains no valid gift code. */
  private updateGift(record: CmdItemVO): boolean {
    const gift = parseGiftCode(record);
    if (!gift) {
      logInvalidGift(record);
      return false;
    }
    const known = this.gifts.get(gift.uuid) ?? new ItemVO();
    const item = known.server2client(record);
    item.cdkInfo = gift;
    if (item.count > 0) this.gifts.set(gift.uuid, item);
    else this.gifts.delete(gift.uuid);
    return true;
  }

  private dropExpiredGifts(): void {
    const expired = [...this.gifts].filter(([, gift]) => !gift.isValidity());
    for (const [uuid] of expired) this.gifts.delete(uuid);
    if (expired.length === 0) return;
    AppFacade.it.sendNotification(
      CmdCode.ItemBc,
      expired.map(([, gift]) => gift.itemRefId),
    );
  }

  private countFurniture(): void {
    this.furniture = [];
    for (const item of this.bag.values()) {
      if (item.itemType !== CmdItemType.furniture) continue;
      this.furniture[item.order] = this.getFurnitureCount(item.order) + item.count;
    }
    AppFacade.it.sendNotification(NotifyName.MANOR_FURNITURE_COUNT);
  }
}

/** Returns the gift code that an item record contains as JSON in `ext`, or null if there is no valid one. */
export function parseGiftCode({ ext }: { readonly ext?: string | null }): CdkInfo | null {
  try {
    const gift: CdkInfo | null = JSON.parse(ext || 'null');
    return gift?.uuid ? gift : null;
  } catch {
    return null;
  }
}

function logInvalidGift({ itemRefId, itemType }: CmdItemVO): void {
  SysLog.error(`道具${itemRefId} 类型${itemType} ext数据不应为空！`);
}
