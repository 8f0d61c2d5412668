import { readGift } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eITEM_TYPE } from '#framework/enums/items';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { comesAfterTheWay, DialogViewManager } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdItemVO } from '#protocol/net';
import { kitHooks } from '../hooks';
import type { RewardArgs, RewardOrigin } from './ItemRewardDialog';

export interface RewardOptions {
  /** Runs when the player has seen everything. */
  readonly closed?: Callback | null;
  readonly origin?: RewardOrigin | null;
  /** The rarest first; else in the order given. */
  readonly sort?: boolean;
  /** Stands below the items. */
  readonly text?: string;
  /** Shows only clothes that are new to the player. */
  readonly newClothes?: boolean;
  /** Waits for dialogs that came before it. */
  readonly queued?: boolean;
}

/**
 * New clothes first, one after the other; then the popup with everything; then red packets and gift codes. `shown` are
 * the clothes that she has seen so far: the popup lists them among the rest.
 */
export function showReward(items: readonly ItemVO[], options: RewardOptions = {}, shown: readonly ItemVO[] = []): void {
  if (comesAfterTheWay(() => showReward(items, options, shown))) return;
  if (items.length === 0 && shown.length === 0) {
    call(options.closed);
    EventCenter.event(NotifyName.MAIN_TASK_SHOW_TIPS);
    return;
  }
  const rest = [...items];
  const packet = takeFirst(rest, eITEM_TYPE.redpacket);
  const gift = takeFirst(rest, eITEM_TYPE.cdk);
  const clothes = takeFirst(rest, eITEM_TYPE.clothes);
  if (clothes) {
    const { newClothes = true, queued: _, ...others } = options;
    const goOn = () => showReward(rest, { ...others, newClothes: true }, [...shown, clothes]);
    kitHooks.showNewClothes(clothes.itemRefId, goOn, newClothes, rest);
  } else openPopup([...rest, ...shown], options);
  if (packet) kitHooks.queueRedPacket({ uniqueId: packet.ext, refId: packet.itemRefId });
  if (gift) {
    gift.cdkInfo ??= readGift(gift);
    if (gift.isValidity()) kitHooks.queueGiftCode(gift);
  }
}

export interface Answer {
  readonly reward?: readonly CmdItemVO[];
  readonly rewards?: readonly CmdItemVO[];
}

/** What a feature's `after` does about answers that bring something. Points for clothes are no item, but told below. */
export function showAnswerReward({ rewards = [], reward = rewards }: Answer): void {
  const items = ItemUtils.server2itemList(reward);
  const isPoints = ({ itemRefId }: ItemVO): boolean => itemRefId === eCURRENCY_INITIAL_TYPE.CLOTHING_POINTS;
  const points = items.filter(isPoints).reduce((sum, { count }) => sum + count, 0);
  const things = items.filter((item) => !isPoints(item));
  showReward(things, points > 0 ? { text: `${Language.clothingPoints}+${points}` } : {});
}

function openPopup(items: ItemVO[], { closed, origin, sort = true, text, queued }: RewardOptions): void {
  const args: RewardArgs = [items, closed, origin, sort, text];
  if (queued) DialogViewManager.ins().push('ItemRewardDialog', args);
  else ViewMgr.it.push('ItemRewardDialog', args);
}

function takeFirst(items: ItemVO[], type: number): ItemVO | undefined {
  const index = items.findIndex((item) => item.type === type || item.itemType === type);
  return index < 0 ? undefined : items.splice(index, 1)[0];
}
