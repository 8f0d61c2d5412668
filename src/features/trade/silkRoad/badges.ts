import { ItemUtils } from '#data/item/ItemUtils';
import { Badges } from '#data/redpoint/badges';
import type { RPCtrlCollectVO } from '#data/redpoint/RPBaseCtrl';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { CmdCode } from '#protocol/codes';
import { SilkRoadProxy } from './SilkRoadProxy';

const { SILK_ROAD_COIN2 } = eCURRENCY_INITIAL_TYPE;
/** Energy that the caravan needs to travel from one end of the road to the other. */
const WHOLE_ROAD_ENERGY = 6;

class SilkRoadCtrl extends Badges {
  /** Loads the events after the login, so that the badge is right before the player opens the caravan. */
  override init(): void {
    super.init();
    if (gameHooks.functionClosed(eOpenRefId.SilkRoad) === '') this.loadCaravan();
  }

  override collect(): RPCtrlCollectVO {
    const about = super.collect();
    return { ...about, uiFnOpen: { ...about.uiFnOpen, [eOpenRefId.SilkRoad]: () => this.loadCaravan() } };
  }

  private loadCaravan(): void {
    void SilkRoadProxy.re.sendSilkRoadInfo();
  }
}

/** Badge (red dot) of the caravan: visible if there are unopened events, or energy to travel the whole road. */
export const silkRoadBadge = new SilkRoadCtrl({
  fnId: eOpenRefId.SilkRoad,
  on: [CmdCode.SilkRoadInfo, CmdCode.SilkRoadEventBc, CmdCode.SilkRoadDealEvent, NotifyName.RPSilkRoadEvent],
  items: [SILK_ROAD_COIN2],
  lights: {
    '': () => {
      const { re } = SilkRoadProxy;
      return !re.getEvents().every(re.isSeen) || ItemUtils.getResItemNum(SILK_ROAD_COIN2) >= WHOLE_ROAD_ENERGY;
    },
  },
});
