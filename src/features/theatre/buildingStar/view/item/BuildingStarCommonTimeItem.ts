import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BuildingStarCommonTimeItemUI } from '#ui/buildingStar/item/BuildingStarCommonTimeItem';

const MOMENT = 'MM.dd h:mm';

/** Dates of the theatre season, with a hint about what players can do. */
export class BuildingStarCommonTimeItem extends BuildingStarCommonTimeItemUI {
  /** `kind` selects the hint: 1 for the hall of the theatre, 2 for the backstage area. */
  setData(start: number, end: number, kind: number): void {
    this.labTime.text = `${Language.y60}${TimerUtils.period(start, end, MOMENT)}`;
    this.labCount.text = kind === 1 ? Language.x53 : Language.x57;
  }
}
