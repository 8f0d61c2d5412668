import { ItemVO } from '#data/item/ItemVO';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import type { BuySelectArgs } from '#kit/dialog/CommonBuySelectDialog';

const { ACQUISITION_PROPOSAL, CUOSHANGMENGPIAO, DIAMONDS } = eCURRENCY_INITIAL_TYPE;

export const sampleViewArguments = {
  CommonBuySelectAdDialog: (): BuySelectArgs => [CUOSHANGMENGPIAO, new ItemVO(DIAMONDS, 20), 3, ACQUISITION_PROPOSAL],
};
