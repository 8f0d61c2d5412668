import { badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { proposalCount } from './proposals';

/** Badge of the negotiations. Visible while the player owns a proposal, the item that a negotiation costs. */
export const acquisitionCtrl = badges({
  fnId: eOpenRefId.acquisition,
  items: [eCURRENCY_INITIAL_TYPE.ACQUISITION_PROPOSAL],
  lights: { '': () => proposalCount() > 0 },
});
