import { badges } from '#data/redpoint/badges';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { NotifyName } from '#framework/facade/NotifyName';
import { ClimbingProxy } from './ClimbingProxy';

const { ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REMOVE } = DynamicActivityNames;

/** Badge of the tower activity. Lit while the next floor has a treasure, or rivals that the player can beat. */
export const climbingCtrl = badges({
  fnId: eOpenRefId.climbing,
  on: [ACTIVITY_ALL_REFRESH, ACTIVITY_ADD_UPDATE, ACTIVITY_KNOWN, ACTIVITY_REMOVE, NotifyName.FIGHT_ATTR_CHANGE],
  lights: {
    '': () => {
      const tower = ClimbingProxy.re.records.ongoing;
      return !!tower?.isKnown && (tower.isNextFightLevel() || tower.isTreasureReward());
    },
  },
});
