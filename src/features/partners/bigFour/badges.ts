import { ItemUtils } from '#data/item/ItemUtils';
import { badges } from '#data/redpoint/badges';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { BigFourTalentExchangeRefMgr } from './BigFourRefs';

const { BIG_FOUR_1, BIG_FOUR_2 } = eCURRENCY_INITIAL_TYPE;

/**
 * Creates the badge of a page where players exchange tokens for partners. The badge is lit while the player can afford
 * a partner.
 */
const exchangeBadge = (type: number, fnId: number, token: number) =>
  badges({
    fnId,
    within: eOpenRefId.bigFour2,
    items: [token],
    lights: {
      '': () => BigFourTalentExchangeRefMgr.it.getAllRefs(type).some(({ cost }) => ItemUtils.isCostEnough(cost)),
    },
  });

/** Controls the badges of the two pages where players exchange tokens for partners. The keys are page types. */
export const bigFourCtrl = {
  1: exchangeBadge(1, eOpenRefId.bigFour, BIG_FOUR_1),
  2: exchangeBadge(2, eOpenRefId.bigFour1, BIG_FOUR_2),
} as const;
