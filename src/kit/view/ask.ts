import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { BuyConfirmArgs } from '../count/CommonBuyConfirmDialog2';
import { type AlertArgs, CommonAlertDialog } from '../dialog/CommonAlertDialog';

/** Asks the player to choose between two buttons. Returns "neither" if the dialog closes in another way. */
export const askChoice = (
  question: Pick<AlertArgs, 'content' | 'cost' | 'confirmTitle' | 'cancelTitle'>,
): Promise<'confirm' | 'cancel' | 'neither'> =>
  new Promise((resolve) => {
    ViewMgr.it.push(CommonAlertDialog, {
      ...question,
      confirm: () => resolve('confirm'),
      cancel: () => resolve('cancel'),
      closed: afterwards(() => resolve('neither')),
    });
  });

/** Asks the player a yes/no question. Closing the dialog counts as no. */
export const confirmAction = async (content: string, cost?: AlertArgs['cost']): Promise<boolean> =>
  (await askChoice({ content, ...(cost && { cost }) })) === 'confirm';

/** Asks the player to confirm a cost. Returns false if the player declines or can't pay. */
export async function confirmCost(cost: readonly ItemVO[], content: string): Promise<boolean> {
  const [first] = cost;
  if (!first) return true;
  if (!ItemUtils.checkAndShowConsumeEnough(cost)) return false;
  return confirmAction(content, { label: Language.p117, icon: first.getItemIcon(), amount: first.getBriefCount() });
}

/**
 * Delays the `closed` callback of a dialog. After a tap on a button, the dialog calls `closed` before the button's own
 * callback, whose answer must win.
 */
const afterwards = (answer: () => void) => (): void => queueMicrotask(answer);

/** Asks how many to buy. Returns 0 if the player cancels. */
export function askBuyCount(question: Omit<BuyConfirmArgs, 'confirm' | 'cancel' | 'closed'>): Promise<number> {
  return new Promise((confirm) => {
    const cancel = (): void => confirm(0);
    ViewMgr.it.push('CommonBuyConfirmDialog2', { ...question, confirm, cancel, closed: afterwards(cancel) });
  });
}

/** Asks how many missing items to buy, at `price` each. Returns 0 if the player cancels or can't pay. */
export async function offerMissingItems({ itemRefId, count }: ItemVO, price: ItemVO, max: number): Promise<number> {
  const first = count - ItemUtils.getResItemNum(itemRefId);
  const bought = await askBuyCount({ goods: new ItemVO(itemRefId, 1), price, max, first });
  return bought > 0 && ItemUtils.checkAndShowConsumeEnough([price], bought) ? bought : 0;
}

/** Asks how many of the owned items to use. Returns 0 if the player cancels. */
export function askUseCount(item: ItemVO): Promise<number> {
  return new Promise((confirm) => {
    const cancel = (): void => confirm(0);
    ViewMgr.it.push('CommonUseConfirmDialog', [item, confirm, cancel, item.getBagCount(), true, afterwards(cancel)]);
  });
}
