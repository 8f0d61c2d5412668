import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { type BuyConfirmArgs, CommonBuyConfirmDialog2 } from '../count/CommonBuyConfirmDialog2';
import { CommonAlertDialog } from '../dialog/CommonAlertDialog';

/** Whether the player pays for it. What is free needs no question; what is too dear is told at once, with the ways. */
export function askPrice(cost: readonly ItemVO[], content: string): Promise<boolean> {
  const [first] = cost;
  if (!first) return Promise.resolve(true);
  if (!ItemUtils.checkAndShowConsumeEnough(cost)) return Promise.resolve(false);
  return new Promise((resolve) => {
    const no = (): void => resolve(false);
    ViewMgr.it.push(CommonAlertDialog, {
      content,
      cost: { label: Language.p117, icon: first.getItemIcon(), amount: first.getBriefCount() },
      confirm: () => resolve(true),
      cancel: no,
      closed: afterwards(no),
    });
  });
}

/** Closing a dialog without a button is an answer too, but one that comes after those of the buttons. */
const afterwards = (answer: () => void) => (): void => queueMicrotask(answer);

/** How many to buy; 0 when the player changed her mind. */
export function askCount(question: Omit<BuyConfirmArgs, 'confirm' | 'cancel' | 'closed'>): Promise<number> {
  return new Promise((confirm) => {
    const cancel = (): void => confirm(0);
    ViewMgr.it.push(CommonBuyConfirmDialog2, { ...question, confirm, cancel, closed: afterwards(cancel) });
  });
}
