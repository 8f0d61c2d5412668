import { RPMgr } from '#data/redpoint/RPMgr';
import { Language } from '#framework/Language';
import { MainBuildingNameItemUI } from '#ui/building/item/MainBuildingNameItem';
import type { BuildingRef } from '../../BuildingRefs';
import { settleCtrl } from '../../badges';
import type { IndustryInfoVO } from '../../IndustryInfoVO';

/** The sign at the foot of a shop in the street. */
export class MainBuildingNameItem extends MainBuildingNameItemUI {
  /** Of a shop that is not bought: for sale, the next one to be, or too far away for a sign. */
  setInitData({ name }: BuildingRef, isForSale: boolean, isNext = false): void {
    this.visible = isForSale || isNext;
    this.show(name, isForSale ? Language.p265 : '', isForSale ? '0' : '', isForSale);
    this.boxLock.visible = !isForSale;
    this.gray = !isForSale;
  }

  setData({ buildBaseInfoVO: { refId, ref, level }, workerNum }: IndustryInfoVO): void {
    this.visible = true;
    // Its badge says what can be done inside.
    const calls = RPMgr.isShow(settleCtrl.path(refId));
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
