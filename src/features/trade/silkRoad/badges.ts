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
/** From here to the sea. */
const LONG_WAY = 6;

class SilkRoadCtrl extends Badges {
  /** What waits on the way is asked for before she comes to the road. */
  override init(): void {
    super.init();
    if (gameHooks.functionClosed(eOpenRefId.SilkRoad) === '') this.ask();
  }

  override collect(): RPCtrlCollectVO {
    const about = super.collect();
    return { ...about, uiFnOpen: { ...about.uiFnOpen, [eOpenRefId.SilkRoad]: () => this.ask() } };
  }

  private ask(): void {
    void SilkRoadProxy.re.sendSilkRoadInfo();
  }
}

/** Somebody on the way whom she hasn't met yet, or camels that are rested. */
export const silkRoadCtrl = new SilkRoadCtrl({
  fnId: eOpenRefId.SilkRoad,
  on: [CmdCode.SilkRoadInfo, CmdCode.SilkRoadEventBc, CmdCode.SilkRoadDealEvent, NotifyName.RPSilkRoadEvent],
  items: [SILK_ROAD_COIN2],
  lights: {
    '': () => {
      const { re } = SilkRoadProxy;
      return !re.getEvents().every(re.isSeen) || ItemUtils.getResItemNum(SILK_ROAD_COIN2) >= LONG_WAY;
    },
  },
});
