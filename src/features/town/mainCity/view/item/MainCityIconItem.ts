import { clock } from '#engine/Clock';
import { DynamicActivityProxy } from '#features/activities/activity/DynamicActivityProxy';
import { Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { MainCityIconItemUI } from '#ui/mainCity/item/MainCityIconItem';
import { type IconEntry, iconTags } from '../../icons';
import { showCityIcon } from './showCityIcon';

/** Large icon of a game feature in the main city. Shows the feature's current activity, if there is one. */
export class MainCityIconItem extends MainCityIconItemUI {
  private row: IconEntry['row'] | null = null;

  set dataSource(entry: IconEntry) {
    showCityIcon(this, entry);
    const { row, activityId } = entry;
    const activity = DynamicActivityProxy.re.getActivityVOByOpenId(row.refId, activityId);
    if (activity?.mainIcon) this.imgIcon.skin = PathUtil.getMainIcon(activity.mainIcon);
    if (activity?.activityName) this.lblName.text = activity.activityName;
    this.row = row;
    this.showTag();
    if (iconTags.has(row.refId)) clock.loop(Second, this, this.showTag);
    else clock.clear(this, this.showTag);
    if (activity?.mainIcon && row.showLeftTime) this.timeItem.showTime(activity);
    else this.timeItem.reset();
    this.boxEffect.destroyChildren();
    if (row.aniPlay) EffectHelper.putAtlasEffect('firstCharge/firstRecharge', this.boxEffect, { x: -56, y: -56 });
  }

  private showTag(): void {
    const tag = iconTags.get(this.row?.refId ?? 0)?.();
    this.showItem.setTxt(tag || (this.row?.isKf ? Language.zz47 : ''));
  }
}
