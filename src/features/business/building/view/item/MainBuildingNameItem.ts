import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { MainBuildingNameItemUI } from '#ui/building/item/MainBuildingNameItem';
import type { BuildingRef } from '../../BuildingRefs';
import { shopPartnersBadges } from '../../badges';
import type { IndustryInfoVO } from '../../IndustryInfoVO';

/** Name plate of a shop in the street. */
export class MainBuildingNameItem extends MainBuildingNameItemUI {
  /**
   * Shows the name of a shop that the player hasn't bought. Hides the plate unless the shop is for sale or the next one
   * to unlock.
   */
  setInitData({ name }: BuildingRef, isForSale: boolean, isNext = false): void {
    this.visible = isForSale || isNext;
    this.show(name, isForSale ? Language.p265 : '', isForSale ? '0' : '', isForSale);
    this.boxLock.visible = !isForSale;
    this.gray = !isForSale;
  }

  setData({ buildBaseInfoVO: { refId, ref, level }, workerNum }: IndustryInfoVO): void {
    this.visible = true;
    // Show the badge if any badge of this shop is visible: `path(refId)` is the parent of them all.
    const calls = RPMgr.isShow(shopPartnersBadges.path(refId));
    this.show(ref!.name, level ? `Lv.${level}` : Language.p265, `${workerNum}`, calls);
    this.catTips.show(refId);
    this.boxLock.visible = false;
    this.gray = false;
  }

  private show(name: string, level: string, people: string, calls: boolean): void {
    this.lbName.text = name;
    this.lbLevel.text = level;
    this.lbPeople.text = people;
    this.boxPeople.visible = people !== '' && people !== '0';
    RPMgr.setIcon(calls, this);
  }
}
