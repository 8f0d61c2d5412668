import { ItemUtils } from '#data/item/ItemUtils';
import { AppFacade } from '#framework/facade/AppFacade';
import { onAny } from '#framework/facade/EventMap';
import { MathUtil } from '#framework/util/MathUtil';
import { CmdCode } from '#protocol/codes';
import { BuildingStarCommonTitleItemUI } from '#ui/buildingStar/item/BuildingStarCommonTitleItem';
import { BuildingStarProxy } from '../../BuildingStarProxy';
import { BuildingStarLevelRefMgr } from '../../BuildingStarRefs';
import { ZI_MING } from '../../BuildingStarRules';
import { BuildingStarUtil } from '../../BuildingStarUtil';
import { showPopularityLevel } from './showPopularityLevel';

/** The player's popularity level, and the progress to the next one. A tap opens the popularity view. */
export class BuildingStarCommonTitleItem extends BuildingStarCommonTitleItemUI {
  constructor() {
    super();
    AppFacade.it.listen(
      this,
      onAny([CmdCode.BuildingStarLevelUp, CmdCode.BuildingStarInfo, CmdCode.ItemBc], this.setData),
    );
    this.on('click', this, () => BuildingStarUtil.openCoffeeTable(this));
  }

  setData(): void {
    const { popularityLevel: level } = BuildingStarProxy.re.buildingStarMainVO;
    const { it } = BuildingStarLevelRefMgr;
    const row = it.getBuildingStarLevelRefDictRefById(level);
    const target = it.getBuildingStarLevelRefDictRefById(level + 1) ?? row;
    if (row) showPopularityLevel(this, row, { bg: row.imgBG1, item: row.imgItem1, stroke: row.labStrokeColor1 });
    this.labCurNum.text = MathUtil.brief(ItemUtils.getResItemNum(ZI_MING));
    this.labTotalNum.text = `/${target?.needCount ?? 0}`;
  }
}
