import { ItemVO } from '#data/item/ItemVO';
import type { BuyConfirmArgs } from './CommonBuyConfirmDialog2';
import type { UseConfirmArgs } from './CommonUseConfirmDialog';

export const samples = {
  CommonBuyConfirmDialog2: (): BuyConfirmArgs => [new ItemVO(200012), new ItemVO(100002, 20), null, null, 10, true],
  CommonUseConfirmDialog: (): UseConfirmArgs => [new ItemVO(200012), () => {}, null, 3, true],
};
