import { parseGiftCode } from '#data/item/ItemProxy';
import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { type Callback, call } from '#engine/Handler';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eITEM_TYPE } from '#framework/enums/items';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { DialogViewManager, deferAutomaticDialog } from '#framework/view/DialogViewManager';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { CmdItemVO } from '#protocol/net';
import { kitHooks } from '../hooks';
import type { ItemRewardArgs, RewardOrigin } from './ItemRewardDialog';

export interface RewardOptions {
  /** Called when the reward popup closes, or at once if there is nothing to show. */
  readonly closed?: Callback | null;
  readonly origin?: RewardOrigin | null;
  /** Whether to sort the items by rarity. Default: true. */
  readonly sort?: boolean;
  /** Text below the items. */
  readonly text?: string;
  /** If false, the first piece of clothing is presented even if the player already had it. Default: true. */
  readonly newClothes?: boolean;
  /** Whether to open the popup only after the dialogs that are already queued. */
  readonly queued?: boolean;
}

/** Presents new clothes one by one, then shows all received items in a popup. */
export function showReward(items: readonly ItemVO[], options: RewardOptions = {}, shown: readonly ItemVO[] = []): void {
  if (deferAutomaticDialog(() => showReward(items, options, shown))) return;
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
    gift.cdkInfo ??= parseGiftCode(gift);
    if (gift.isValidity()) kitHooks.queueGiftCode(gift);
  }
}

export interface RewardResponse {
  readonly reward?: readonly CmdItemVO[];
  readonly rewards?: readonly CmdItemVO[];
}

/** Shows the rewards in a server response. Clothing points aren't items, so the popup shows them as a text. */
export function showAnswerReward({ rewards = [], reward = rewards }: RewardResponse): void {
  const items = ItemUtils.server2itemList(reward);
  const isPoints = ({ itemRefId }: ItemVO): boolean => itemRefId === eCURRENCY_INITIAL_TYPE.CLOTHING_POINTS;
  const points = items.filter(isPoints).reduce((sum, { count }) => sum + count, 0);
  const things = items.filter((item) => !isPoints(item));
  showReward(things, points > 0 ? { text: `${Language.clothingPoints}+${points}` } : {});
}

function openPopup(items: ItemVO[], { closed, origin, sort = true, text, queued }: RewardOptions): void {
  const args: ItemRewardArgs = [items, closed, origin, sort, text];
  if (queued) DialogViewManager.ins().push('ItemRewardDialog', args);
  else ViewMgr.it.push('ItemRewardDialog', args);
}

function takeFirst(items: ItemVO[], type: number): ItemVO | undefined {
  const index = items.findIndex((item) => item.type === type || item.itemType === type);
  return index < 0 ? undefined : items.splice(index, 1)[0];
}
