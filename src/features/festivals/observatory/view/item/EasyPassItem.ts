import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { submit } from '#kit/view/tap';
import { EasyPassItemUI } from '#ui/observatory/item/EasyPassItem';
import { ObservatoryProxy } from '../../ObservatoryProxy';
import type { ObservatoryPassLevel } from '../../ObservatoryRefMgr';

/** Level of the pass, with its section of the progress bar. */
export class EasyPassItem extends EasyPassItemUI {
  private level: ObservatoryPassLevel | null = null;
  /** Whether the reward can be claimed. */
  isReady = false;

  constructor() {
    super();
    this.item.showTipsEnable = false;
    this.on('click', this, this.onTap);
  }

  /** Positions the marker and the progress bar in this cell, so that they align with those of other levels. */
  setPosProg(x: number, y: number): void {
    this.imgPoint.pos(x, y);
    this.boxProg.pos(x - this.boxProg.width / 2, y);
  }

  set dataSource(level: ObservatoryPassLevel | undefined) {
    const record = ObservatoryProxy.re.getObservatoryVO(ObservatoryProxy.re.curActivityId ?? '');
    if (!level || !record) return;
    const { refMgr, stars } = record;
    const isShort = stars < level.needExp;
    const isUnpaid = level.active > 0 && !record.easyPassActive;
    const before = refMgr.getEasyPassRef(level.level - 1)?.needExp ?? 0;
    this.level = level;
    this.isReady = record.canReceive(level);
    this.item.setData(ItemUtils.design2itemList(level.reward)[0]);
    this.lblNum.text = `${level.needExp}`;
    this.imgIcon.skin = new ItemVO(refMgr.getConfigRef().itemRefId, 1).getItemIcon();
    this.imgLock.visible = isShort || isUnpaid;
    this.imgLock1.visible = isUnpaid;
    this.imgReceive.visible = record.isReceive(level.level);
    this.imgPoint.skin = isShort ? 'ui/observatory/gxl_04_3.png' : 'ui/observatory/gxl_04_2.png';
    this.imgBg.skin = level.active ? 'ui/observatory/gxl_03.png' : 'ui/observatory/gxl_02.png';
    const way = stars > before ? Math.min(1, (stars - before) / (level.needExp - before)) : 0;
    this.imgProg.height = way * this.boxProg.height;
    RPMgr.setIcon(this.isReady, this);
  }

  private onTap(): void {
    const { curActivityId } = ObservatoryProxy.re;
    if (this.isReady && curActivityId)
      void submit(this, () => ObservatoryProxy.re.sendObservatoryEasyPassReward(curActivityId, this.level!.level));
    else ItemUtils.showCustomItemDetail(this.item.vo);
  }
}
