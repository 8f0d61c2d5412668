import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import type { BuyConfirmArgs } from '../count/CommonBuyConfirmDialog2';
import { type AlertArgs, CommonAlertDialog } from '../dialog/CommonAlertDialog';

/** Which of the two buttons she chose; neither, however else the question closes. */
export const askWhich = (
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

/** Whether she says yes. However else the question closes, that is no. */
export const confirmAction = async (content: string, cost?: AlertArgs['cost']): Promise<boolean> =>
  (await askWhich({ content, ...(cost && { cost }) })) === 'confirm';

/** Whether the player pays for it. What is free needs no question; what is too dear is told at once, with the ways. */
export async function confirmCost(cost: readonly ItemVO[], content: string): Promise<boolean> {
  const [first] = cost;
  if (!first) return true;
  if (!ItemUtils.checkAndShowConsumeEnough(cost)) return false;
  return confirmAction(content, { label: Language.p117, icon: first.getItemIcon(), amount: first.getBriefCount() });
}

/** Closing a dialog without a button is an answer too, but one that comes after those of the buttons. */
const afterwards = (answer: () => void) => (): void => queueMicrotask(answer);

/** How many to buy; 0 when the player changed her mind. */
export function askCount(question: Omit<BuyConfirmArgs, 'confirm' | 'cancel' | 'closed'>): Promise<number> {
  return new Promise((confirm) => {
    const cancel = (): void => confirm(0);
    ViewMgr.it.push('CommonBuyConfirmDialog2', { ...question, confirm, cancel, closed: afterwards(cancel) });
  });
}

/** Offers her as much as she lacks of something, one for `price`. Gives how many she buys. */
export async function askMissing({ itemRefId, count }: ItemVO, price: ItemVO, max: number): Promise<number> {
  const first = count - ItemUtils.getResItemNum(itemRefId);
  const bought = await askCount({ goods: new ItemVO(itemRefId, 1), price, max, first });
  return bought > 0 && ItemUtils.checkAndShowConsumeEnough([price], bought) ? bought : 0;
}

/** How many of what she owns to use; 0 when she changed her mind. */
export function askUse(item: ItemVO): Promise<number> {
  return new Promise((confirm) => {
    const cancel = (): void => confirm(0);
    ViewMgr.it.push('CommonUseConfirmDialog', [item, confirm, cancel, item.getBagCount(), true, afterwards(cancel)]);
  });
}
