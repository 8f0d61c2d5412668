import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { MainCityIconItemUI } from '#ui/mainCity/item/MainCityIconItem';
import { DynamicActivityProxy } from '../../../activity/DynamicActivityProxy';
import type { IconEntry } from '../../icons';
import { showIcon } from './showIcon';

/** A large icon of the main city: a function, or the activity that it stands for. */
export class MainCityIconItem extends MainCityIconItemUI {
  set dataSource(entry: IconEntry | null) {
    if (!entry) return;
    showIcon(this, entry);
    const { row, activityId } = entry;
    const activity = DynamicActivityProxy.re.getActivityVOByOpenId(row.refId, activityId);
    if (activity?.mainIcon) this.imgIcon.skin = PathUtil.getMainIcon(activity.mainIcon);
    if (activity?.activityName) this.lblName.text = activity.activityName;
    this.showItem.setTxt(row.isKf ? Language.zz47 : '');
    if (activity?.mainIcon && row.showLeftTime) this.timeItem.showTime(activity);
    else this.timeItem.reset();
    this.boxEffect.destroyChildren();
    if (row.aniPlay) EffectHelper.putAtlasEffect('firstCharge/firstRecharge', this.boxEffect, { x: -56, y: -56 });
  }
}
