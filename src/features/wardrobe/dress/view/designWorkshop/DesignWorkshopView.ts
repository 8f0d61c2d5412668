import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Compare } from '#framework/util/Compare';
import { view } from '#framework/view/view';
import { CmdCode } from '#protocol/codes';
import { DesignWorkshopViewUI } from '#ui/dress/designWorkshop/DesignWorkshopView';
import { DesignWorkshopProxy } from '../../DesignWorkshopProxy';
import { DesignWorkshoRefMgr, type WorkshopSuit } from '../../DesignWorkshoRefMgr';
import { ClothingSuitRefMgr } from '../../DressRefs';
import { RPDesignWorkshopCtrl } from '../../shopBadges';
import type { DesignWorkshopMainItem } from './DesignWorkshopMainItem';

const suitOf = ({ suitRefId }: WorkshopSuit) => ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);

function isInProgress(row: WorkshopSuit): boolean {
  const info = DesignWorkshopProxy.re.getInfoById(row.suitRefId);
  return !!info?.unlock && info.makeRefIds.length < (suitOf(row)?.clothingRefIds.length ?? 0);
}

/** Sorts suits: first those that are unlocked and unfinished, then by quality. */
const order = Compare.start(isInProgress)
  .reverse()
  .then((row) => suitOf(row)?.order ?? 0)
  .reverse()
  .then(({ suitRefId }) => suitRefId)
  .end();

/** Lists the suits that players can make in the workshop. */
export class DesignWorkshopView extends view(DesignWorkshopViewUI, eOpenRefId.DesignWorkshop) {
  protected override listens(): EventHandlers {
    const { DesignWorkShopMakeClothes, DesignWorkShopSuitInfoChangeBc, ItemBc } = CmdCode;
    return {
      ...onAny([DesignWorkShopMakeClothes, DesignWorkShopSuitInfoChangeBc], this.updateUI),
      [ItemBc]: () => this.ui.list.refresh(),
    };
  }

  protected override onInitUI(): void {
    const { list } = this.ui;
    list.renderHandler = (cell: DesignWorkshopMainItem, index: number) => {
      const row = list.getItem(index) as WorkshopSuit;
      RPMgr.setNode(cell, RPPathMgr.p2(RPDesignWorkshopCtrl.path('WorkShop'), row.suitRefId));
    };
  }

  protected override updateUI(): void {
    this.ui.list.array = [...DesignWorkshoRefMgr.it.getSuitUnlockRefs()].sort(order);
  }
}
