import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { kitHooks } from '#kit/hooks';
import type { Feature } from '#platform/Feature';

/** List of ways to earn more money, and money targets with rewards. */
export const makeMoneyFeature: Feature = {
  ways: { [eOpenRefId.makeMoney]: 'MakeMoneyView' },
  plug() {
    kitHooks.counterTaps.set(eCURRENCY_INITIAL_TYPE.DOLLAR, () =>
      GetWayMgr.it.pushMediatorOfIdWithoutArgs(eOpenRefId.makeMoney),
    );
  },
};
