import { ItemUtils } from '#data/item/ItemUtils';
import type { ItemVO } from '#data/item/ItemVO';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { CommonBuyConfirmDialog2 } from '../count/CommonBuyConfirmDialog2';
import { CommonAlertDialog } from '../dialog/CommonAlertDialog';

/** Whether the player pays for it. What is free needs no question; what is too dear is told at once, with the ways. */
export function askPrice(cost: readonly ItemVO[], text: string): Promise<boolean> {
  const [first] = cost;
  if (!first) return Promise.resolve(true);
  if (!ItemUtils.checkAndShowConsumeEnough(cost)) return Promise.resolve(false);
  return new Promise((resolve) => {
    const price = [Language.p117, first.getItemIcon(), first.getBriefCount()];
    const no = (): void => resolve(false);
    ViewMgr.it.push(CommonAlertDialog, [
      text,
      () => resolve(true),
      no,
      undefined,
      undefined,
      false,
      NotifyName.COST_ITEM,
      price,
      false,
      undefined,
      undefined,
      afterwards(no),
    ]);
  });
}

/** Closing a dialog without a button is an answer too, but one that comes after those of the buttons. */
const afterwards = (answer: () => void) => (): void => queueMicrotask(answer);

export interface CountQuestion {
  readonly goods: ItemVO;
  /** Of one. */
  readonly price?: ItemVO;
  readonly max: number;
  /** The question; else how many to buy. */
  readonly tip?: string;
}

/** How many to buy; 0 when the player changed her mind. */
export function askCount({ goods, price, max, tip }: CountQuestion): Promise<number> {
  return new Promise((resolve) => {
    const none = (): void => resolve(0);
    const rest = [undefined, undefined, undefined, undefined, undefined, afterwards(none)] as const;
    ViewMgr.it.push(CommonBuyConfirmDialog2, [goods, price, resolve, none, max, undefined, tip, ...rest]);
  });
}
