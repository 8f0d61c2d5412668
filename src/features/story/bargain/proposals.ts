import { ItemUtils } from '#data/item/ItemUtils';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { UIHelper } from '#kit/UIHelper';

const { ACQUISITION_PROPOSAL, CUOSHANGMENGPIAO } = eCURRENCY_INITIAL_TYPE;

/** Number of proposals that the player owns. A proposal is the item that each negotiation costs. */
export const proposalCount = (): number => ItemUtils.getResItemNum(ACQUISITION_PROPOSAL);

/** Opens the dialog to get proposals, the item that a negotiation costs: by ticket, diamonds or rewarded video. */
export const buyProposals = (): void => UIHelper.commonBuySelectAdDialog(ACQUISITION_PROPOSAL, CUOSHANGMENGPIAO);
