import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { shrinkToParent } from '#kit/list/fitList';
import { submit } from '#kit/view/tap';
import { BuildingStarBecomeFamousMainItemUI } from '#ui/buildingStar/item/BuildingStarBecomeFamousMainItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import type { PopularityLevelRow } from '../../BuildingStarRefs';
import { showPopularityLevel } from './showPopularityLevel';

/** Popularity level with its reward. A tap claims the reward. */
export class BuildingStarBecomeFamousMainItem extends BuildingStarBecomeFamousMainItemUI {
  private row: PopularityLevelRow | undefined;

  constructor() {
    super();
    this.head.setData(GlobalData.player.vo.playerPersonality);
    this.on('click', this, this.claim);
  }

  setData(row: PopularityLevelRow): void {
    this.row = row;
    showPopularityLevel(this, row, { bg: row.imgBG, item: row.imgItem, stroke: row.labStrokeColor });
    this.listItem.array = ItemUtils.design2itemList(row.reward);
    shrinkToParent(this.listItem);
    this.refreshData();
  }

  refreshData(): void {
    const { isTaken, isReached, isHere } = this.state;
    this.imgReceive.visible = isTaken;
    this.imgPlayer.visible = isHere;
    this.imgMask.visible = this.gray = !isReached;
    this.listItem.alpha = isTaken ? 0.5 : 1;
    RPMgr.setIcon(isReached && !isTaken, this.imgCard);
  }

  private get state() {
    const { refId = 0 } = this.row ?? {};
    const { levelRewardRefIds, popularityLevel } = BuildingStarProxy.re.buildingStarMainVO;
    return {
      isTaken: levelRewardRefIds.includes(refId),
      isReached: refId <= popularityLevel,
      isHere: refId === popularityLevel,
    };
  }

  private async claim(): Promise<void> {
    const { row } = this;
    const { isTaken, isReached } = this.state;
    if (isTaken) gameHooks.showTips(Language.x115);
    else if (!isReached) gameHooks.showTips(Language.x116);
    else if (row) await submit(this, () => BuildingStarProxy.re.sendBuildingStarLevelRewardReq(row.refId));
  }
}
