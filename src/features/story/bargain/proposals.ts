import { ItemUtils } from '#data/item/ItemUtils';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { UIHelper } from '#kit/UIHelper';

const { ACQUISITION_PROPOSAL, CUOSHANGMENGPIAO } = eCURRENCY_INITIAL_TYPE;

/** Each deal takes one. */
export const proposals = (): number => ItemUtils.getResItemNum(ACQUISITION_PROPOSAL);

/** By a ticket, or for what the next one costs. */
export const buyProposals = (): void => UIHelper.commonBuySelectAdDialog(ACQUISITION_PROPOSAL, CUOSHANGMENGPIAO);
