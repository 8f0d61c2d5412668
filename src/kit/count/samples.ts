import { ItemVO } from '#data/item/ItemVO';
import { Language } from '#framework/Language';
import type { BuyConfirmArgs } from './CommonBuyConfirmDialog2';
import type { UseConfirmArgs } from './CommonUseConfirmDialog';

export const sampleViewArguments = {
  CommonBuyConfirmDialog2: (): BuyConfirmArgs => ({
    goods: new ItemVO(200012),
    price: new ItemVO(100002, 20),
    max: 10,
    maxLabel: Language.p30,
  }),
  CommonUseConfirmDialog: (): UseConfirmArgs => [new ItemVO(200012), () => {}, null, 3, true],
};
