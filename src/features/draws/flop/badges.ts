import { badges } from '#data/redpoint/badges';
import { hasGiftRed, hasTaskRed } from '#features/activities/activity/keyGame';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { CmdCode } from '#protocol/codes';
import { canTurnCard, FlopProxy, uselessTicket } from './FlopProxy';

/** Badge of the card game. Lit while a free gift or a task reward can be claimed, or a card can be turned. */
export const flopCtrl = badges({
  fnId: eOpenRefId.Flop,
  on: [DynamicActivityNames.ACTIVITY_KNOWN, CmdCode.PlayerBc],
  items: [eCURRENCY_INITIAL_TYPE.FlopCost],
  lights: {
    '': () => {
      const flop = FlopProxy.re.records.ongoing;
      if (!flop?.isKnown) return false;
      const useless = uselessTicket(flop);
      return hasGiftRed(flop, useless) || hasTaskRed(flop, useless) || canTurnCard(flop);
    },
  },
});
