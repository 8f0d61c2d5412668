import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { createUpgradeDetector, playUpgradeEffect } from '#features/wardrobe/dress/view/suit/playUpgradeEffect';
import { Language } from '#framework/Language';
import { submit } from '#kit/view/tap';
import { TempleStageUI } from '#ui/temple/TempleStage';
import { TempleProxy } from '../TempleProxy';
import { type GodRef, TempleRefMgr } from '../TempleRefMgr';
import type { GodStage } from '../TempleRules';
import { type GodAttributeText, parseGodCost, TempleUtils } from '../TempleUtils';
import { toAttributeRows } from './toAttributeRows';

const LIGHT = { x: 200, y: -40 };

/**
 * Tab for raising a god to the next stage. This strengthens all partners, increases the shops' income, allows higher
 * levels and changes the statue.
 */
export class TempleStage extends TempleStageUI {
  private god: GodRef | null = null;
  private readonly hasGrown = createUpgradeDetector();

  constructor() {
    super();
    this.btnUp.clickHandler = () => this.stageUp();
    this.cost.on('click', this, () => ItemUtils.showCustomItemDetail(this.price[0]));
  }

  private get price() {
    const info = this.god && TempleProxy.re.getInfo(this.god.refId);
    return parseGodCost(info ? TempleRefMgr.it.getStageRef(info.refId, info.stage)?.stageUpCost : '');
  }

  update(god: GodRef): void {
    this.god = god;
    const info = TempleProxy.re.getInfo(god.refId);
    if (!info) return;
    const { it } = TempleRefMgr;
    const { refId, stage, unlock } = info;
    const own = it.getStageRef(refId, stage);
    const next = stage < it.getMaxStage(refId) ? it.getStageRef(refId, stage + 1) : undefined;
    this.uiSkill.update(god, unlock, stage);
    this.lblNow.text = unlock ? (own?.name ?? '') : Language.p703;
    this.lblNext.text = (unlock ? next?.name : own?.name) ?? '';
    this.imgTo.visible = this.lblNext.text !== '';
    this.list.array = toAttributeRows(stageAttributes(refId, stage, unlock, own, next));
    this.boxUp.visible = unlock && next !== undefined;
    this.lblFull.visible = next === undefined;
    const { price } = this;
    if (price[0]) this.cost.show(price[0]);
    RPMgr.setIcon(this.boxUp.visible && ItemUtils.isCostEnough(price), this.btnUp);
    if (this.hasGrown(refId, stage)) playUpgradeEffect(LIGHT, this.list);
  }

  private stageUp(): void {
    const { god, price } = this;
    if (god && ItemUtils.checkAndShowConsumeEnough(price)) {
      void submit(this.btnUp, () => TempleProxy.re.sendFiveGodsStageUp(god.refId));
    }
  }
}

/**
 * Attributes of a god's stage, with the gain through the next stage. For a locked god, all values are 0 and the gain is
 * that of the first stage.
 */
function stageAttributes(
  god: number,
  stage: number,
  isUnlocked: boolean,
  own?: GodStage,
  next?: GodStage,
): GodAttributeText[] {
  if (!next) return TempleUtils.stagePropDesc(god, stage, false);
  const cap = own?.levelMax ?? 0;
  const lines: GodAttributeText[] = [
    [Language.w188, `${cap}`, `${next.levelMax - cap}`],
    ...TempleUtils.stagePropDesc(god, stage),
  ];
  return isUnlocked ? lines : lines.map(([name, now]) => [name, '0', now]);
}
