import { RPMgr } from '#data/redpoint/RPMgr';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import type { Image } from '#engine/ui/Image';
import type { Label } from '#engine/ui/Label';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { getIconRPPath, type IconEntry } from '../../icons';

interface IconCell extends Node {
  imgIcon: Image;
  lblName: Label;
}

/** Sets picture, name, badge and tap action of a main city icon. `tapped` is called before the tap opens the view. */
export function showCityIcon(cell: IconCell, { row, activityId }: IconEntry, tapped?: () => void): void {
  cell.$varName = `${cell.$varClass?.split('/').at(-1) ?? 'MainCityIconItem'}${row.refId}`;
  cell.imgIcon.skin = PathUtil.getMainIcon2(row);
  cell.lblName.text = row.name;
  RPMgr.setNode(cell, getIconRPPath(row.refId), undefined, {
    callback: (icon) => {
      icon.right = 2;
    },
  });
  cell.clickHandler = (tap: PointerEvent) => {
    tapped?.();
    GetWayMgr.it.pushMediatorOfId(row.getWayRefId, undefined, tap, activityId);
  };
}
