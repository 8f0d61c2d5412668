import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import { createUpgradeDetector, playUpgradeEffect } from '#features/wardrobe/dress/view/suit/playUpgradeEffect';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import { submit } from '#kit/view/tap';
import { TempleLvUI } from '#ui/temple/TempleLv';
import { TempleProxy } from '../TempleProxy';
import { type GodRef, TempleRefMgr } from '../TempleRefMgr';
import { parseGodCost, TempleUtils } from '../TempleUtils';
import { playStatueEffect } from './celebrate';
import { toAttributeRows } from './toAttributeRows';

const LIGHT = { x: 70, y: -40 };
const RING = { radius: 108, from: 130, whole: 280 };

/** Tab for levelling up a god with offerings. Each part of the god's statue takes several levels. */
export class TempleLv extends TempleLvUI {
  private god: GodRef | null = null;
  private readonly hasGrown = createUpgradeDetector();

  constructor() {
    super();
    this.btnUp.clickHandler = () => this.levelUp();
    this.cost.on('click', this, () => ItemUtils.showCustomItemDetail(this.price[0]));
  }

  private get price() {
    const info = this.god && TempleProxy.re.getInfo(this.god.refId);
    return parseGodCost(info ? TempleRefMgr.it.getLevelRef(info.refId, info.level)?.stageLevelCost : '');
  }

  update(god: GodRef): void {
    this.god = god;
    const info = TempleProxy.re.getInfo(god.refId);
    if (!info) return;
    const { it } = TempleRefMgr;
    const { refId, level, stage, unlock } = info;
    const cap = it.getStageRef(refId, stage)?.levelMax ?? 0;
    const isLast = level >= it.getMaxLv(refId);
    const isCapped = !isLast && level === cap;
    this.lblLv.text = `${level}/${isLast ? level : cap}`;
    const nextStage = it.getStageRef(refId, stage + 1)?.name;
    this.lblTip.text = isLast ? Language.godIsComplete : isCapped ? StringUtil.format(Language.w182, nextStage) : '';
    this.list.array = toAttributeRows(TempleUtils.allPropDesc(refId, level, stage, !isLast));
    this.boxUp.visible = unlock && !isLast && !isCapped;
    this.showPart(refId, level);
    const { price } = this;
    this.cost.visible = price.length > 0;
    if (price[0]) this.cost.show(price[0]);
    const canRaise = this.boxUp.visible && ItemUtils.isCostEnough(price);
    RPMgr.setIcon(canRaise, this.btnUp, undefined, { skinType: eRpSkinType.upType });
    if (!this.hasGrown(refId, level)) return;
    playUpgradeEffect(LIGHT, this.list);
    playStatueEffect(this.imgPart);
  }

  /** Shows the part of the statue that is being built, and its progress. */
  private showPart(god: number, level: number): void {
    const { it } = TempleRefMgr;
    const part = it.getLevelRef(god, level + 1)?.partsId ?? 0;
    const [low, high] = it.getprogNum(god, part);
    const [done, total] = [level - low + 1, high - low + 1];
    const row = it.getPartRefs()[part - 1];
    this.imgPart.skin = row ? PathUtil.getTemple(row.pic) : '';
    this.lblDone.text = `${done}/${total}`;
    DisplayUtils.setCircleMask(this.imgProg, done / total, RING.from, RING.whole, RING.radius);
  }

  private levelUp(): void {
    const { god, price } = this;
    if (god && ItemUtils.checkAndShowConsumeEnough(price)) {
      void submit(this.btnUp, () => TempleProxy.re.sendFiveGodsLevelUp(god.refId));
    }
  }
}
