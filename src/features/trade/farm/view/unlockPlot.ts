/*
 * Takes a locked plot from the tap to the unlock request. Conditions are checked on the client
 * before the player is asked about the price, and the request is sent only after the player
 * agrees.
 */
import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import type { Node } from '#engine/Node';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { FarmProxy } from '../FarmProxy';
import { FarmUnlockRefMgr } from '../FarmRefs';
import type { PlotRow } from '../FarmRules';

/** Handles a tap on a locked plot: asks for confirmation and unlocks it, or shows why that isn't possible yet. */
export async function unlockPlot(control: Node, index: number): Promise<void> {
  const { re } = FarmProxy;
  const row = FarmUnlockRefMgr.it.getFarmUnlockRefById(index);
  if (!row) return;
  // Checked before the order of plots, so a player who lacks the level learns that first, even if
  // an earlier plot is locked too.
  if (!re.canUnlock(row)) gameHooks.showTips(formatUnlockCondition(row));
  else if (re.nextUnlock() !== index) gameHooks.showTips(Language.y52);
  else if (await confirmCost(ItemUtils.design2itemList(row.cost), Language.unlockPlot)) {
    await submit(control, () => re.cmdFarmUnlockIndexReqMsg(index));
  }
}

/**
 * Lists the conditions not yet met; a disabled one is 0 and drops out. For level 30 or VIP 4, a
 * player at level 28 and VIP 0 reads "等级达到30或VIP达到4解锁".
 */
function formatUnlockCondition({ level, vip }: PlotRow): string {
  const { player } = GlobalData;
  const ways = [
    level > player.level ? `${Language.p368}${level}` : '',
    vip > player.vipLevel ? `VIP${Language.p369}${vip}` : '',
  ];
  return ways.filter(Boolean).join(Language.p38) + Language.p39;
}
