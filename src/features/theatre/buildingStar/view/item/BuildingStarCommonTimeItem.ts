import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BuildingStarCommonTimeItemUI } from '#ui/buildingStar/item/BuildingStarCommonTimeItem';

const MOMENT = 'MM.dd h:mm';

/** From when to when the season runs, and what there is to do in it. */
export class BuildingStarCommonTimeItem extends BuildingStarCommonTimeItemUI {
  /** `kind`: 1 before the house, otherwise behind the stage. */
  setData(start: number, end: number, kind: number): void {
    this.labTime.text = `${Language.y60}${TimerUtils.period(start, end, MOMENT)}`;
    this.labCount.text = kind === 1 ? Language.x53 : Language.x57;
  }
}
