import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { CmdCode } from '#protocol/codes';
import { BuildingStarCommonTwoTitleItemUI } from '#ui/buildingStar/item/BuildingStarCommonTwoTitleItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import { BuildingStarLevelRefMgr } from '../../BuildingStarRefs';
import { BuildingStarUtil } from '../../BuildingStarUtil';
import { showPopularityLevel } from './showPopularityLevel';

/** Popularity level beside a player's name. */
export class BuildingStarCommonTwoTitleItem extends BuildingStarCommonTwoTitleItemUI {
  private isOwn = false;

  constructor() {
    super();
    const follow = (): void => {
      if (this.isOwn) this.setData();
    };
    AppFacade.it.listen(this, onAny([CmdCode.BuildingStarLevelUp, CmdCode.BuildingStarInfo], follow));
    this.on('click', this, () => BuildingStarUtil.openCoffeeTable(this));
  }

  /** Shows the player's own popularity level and keeps it up to date. */
  setData(): void {
    this.isOwn = true;
    this.show(BuildingStarProxy.re.buildingStarMainVO.popularityLevel);
  }

  /** Shows the popularity level of another player. */
  setOtherData(level: number): void {
    this.isOwn = false;
    this.show(level);
  }

  private show(level: number): void {
    const row = BuildingStarLevelRefMgr.it.getBuildingStarLevelRefDictRefById(level);
    this.visible = row !== null;
    if (row) showPopularityLevel(this, row, { bg: row.imgBG, item: row.imgItem, stroke: row.labStrokeColor });
  }
}
