import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import type { DesignationRef } from '#data/ref/tables/PlayerRefs';
import { PathUtil } from '#framework/util/PathUtil';
import { PlayerTitleListItemUI } from '#ui/player/item/PlayerTitleListItem';

/** Player title in a list, with its picture and badge. */
export class PlayerTitleListItem extends PlayerTitleListItemUI {
  set dataSource(row: DesignationRef) {
    this.setData(row);
  }

  /** Shows a title. Titles that the player doesn't own look pale and locked, unless `mayBeLocked` is false. */
  setData({ designationRefId: id, name }: DesignationRef, mayBeLocked = true): void {
    const isLocked = mayBeLocked && !PlayerProxy.re.hasDesignation(id);
    this.imgTitle.skin = PathUtil.getTitleUrl(id);
    this.imgTitle.alpha = isLocked ? 0.5 : 1;
    this.imgLock.visible = isLocked;
    this.lbName.text = name;
    this.imgWear.visible = GlobalData.player.titleId === id;
    RPMgr.setIcon(PlayerProxy.re.isNewTitleById(id), this);
  }
}
