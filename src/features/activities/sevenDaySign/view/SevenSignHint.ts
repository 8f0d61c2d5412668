/*
 * Checks once a second which gift comes after the current login day, and places its picture by the
 * sign-in icon.
 */
import { ItemVO } from '#data/item/ItemVO';
import { clock } from '#engine/Clock';
import { CityIcons } from '#features/town/mainCity/view/CityIcons';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { SMediator } from '#framework/view/SMediator';
import type { MainCityViewUI } from '#ui/mainCity/MainCityView';
import { SevenDaySignProxy } from '../SevenDaySignProxy';
import { SevenSignRefMgr } from '../SevenSignRefMgr';

/** Shows tomorrow's gift next to the sign-in icon of the main city, while that icon is visible. */
export class SevenSignHint extends SMediator {
  static override readonly NAME: string = 'SevenSignHint';

  override onRegister(): void {
    clock.loop(Second, this, this.onSevenSignIdle);
  }

  override onRemove(): void {
    // Ends the loop from `onRegister`, which would otherwise keep using the view after removal.
    clock.clearAll(this);
  }

  private onSevenSignIdle(): void {
    const { boxSevenSign, imgSevenSign } = this.view as MainCityViewUI;
    // After 7 login days this looks for day 8, finds no row and hides the hint.
    const tomorrow = SevenSignRefMgr.it.getSevenSignRefById(SevenDaySignProxy.re.cumulativeLoginDays + 1);
    const icon = this.view.getScript(CityIcons).iconOf(eOpenRefId.sevenDaySign);
    boxSevenSign.visible = !!tomorrow && !!icon?.isSeen;
    if (!tomorrow || !icon) return;
    imgSevenSign.skin = new ItemVO(Number(tomorrow.icon)).getItemIcon();
    const room = boxSevenSign.parent!;
    // Converts the icon's lower right corner through global coordinates, since `x` and `y` must be
    // relative to the hint's parent. The minimum below keeps the hint inside the right edge.
    const { x, y } = room.globalToLocal(icon.localToGlobal({ x: icon.width, y: icon.height }));
    boxSevenSign.pos(Math.min(x - boxSevenSign.width / 3, room.width - boxSevenSign.width), y - 10);
  }
}
