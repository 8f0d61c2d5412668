import { ItemUtils } from '#data/item/ItemUtils';
import { Markup } from '#engine/text/markup';
import { JudgeColor } from '#framework/enums/colours';
import { Language } from '#framework/Language';
import { submit } from '#kit/view/tap';
import { SuitSubStageUI } from '#ui/dress/suit/SuitSubStage';
import { ClothingSuitRefMgr, type Suit, type SuitStage } from '../../DressRefs';
import { type AttributeTexts, DressSuitUtil } from '../../DressSuitUtil';
import { SuitProxy } from '../../SuitProxy';
import { createUpgradeDetector, playUpgradeEffect } from './playUpgradeEffect';
import { suitSkillText } from './suitSkill';

const EFFECT_POSITION = { x: 0, y: -40 };

/** Upgrades a suit to its next stage, which raises the maximum level. */
export class SuitSubStage extends SuitSubStageUI {
  private suit: Suit | null = null;
  private readonly hasGrown = createUpgradeDetector();

  constructor() {
    super();
    this.btn.clickHandler = () => this.stageUp();
  }

  private get stages(): readonly [now: SuitStage, next: SuitStage | null] {
    const { refId } = this.suit!;
    const { stage } = SuitProxy.re.getInfo(refId);
    const [now, next] = [stage, stage + 1].map((at) => ClothingSuitRefMgr.it.getStageRef(refId, at)!);
    return [now!, next!.stage === now!.stage ? null : next!];
  }

  private get cost() {
    return ItemUtils.design2itemList(this.stages[0].cost)[0];
  }

  /** Call this only for suits that have stages. */
  update(suit: Suit): void {
    this.suit = suit;
    const [now, next] = this.stages;
    const { cost } = this;
    this.htmlSkill.html = Markup.ours(suitSkillText(suit.refId, now.stage));
    this.lblNow.text = now.stage + Language.p908;
    this.listNow.array = this.rowsOf(now);
    this.lblTip.visible = !next;
    this.lblTip.text = Language.w222;
    for (const part of [this.imgTo, this.boxNext, this.boxUp]) part.visible = next !== null;
    this.boxNow.centerX = next ? Number.NaN : 0;
    if (next) {
      this.lblNext.text = next.stage + Language.p908;
      this.listNext.array = this.rowsOf(next);
    }
    if (cost) {
      const owned = cost.getBagCount();
      this.lblItem.text = cost.itemName;
      this.lblCost.text = `${owned}/${cost.count}`;
      this.lblCost.color = JudgeColor(owned >= cost.count);
    }
    if (this.hasGrown(suit.refId, now.stage)) playUpgradeEffect(EFFECT_POSITION, this.listNow, this.listNext);
  }

  private rowsOf({ stage }: SuitStage): AttributeTexts[] {
    const { refId, expLevelRefId } = this.suit!;
    const cap = ClothingSuitRefMgr.it.getLvMax(expLevelRefId, stage);
    return [[Language.w215, `${cap}`, ''], ...DressSuitUtil.getPropDesc(DressSuitUtil.getStageProp(refId, stage))];
  }

  show(): void {
    if (!this.suit) return;
    const [now, next] = this.stages;
    this.viewNow.update(this.suit.refId, now.stage);
    if (next) this.viewNext.update(this.suit.refId, next.stage);
    this.item.setData(this.cost);
  }

  private stageUp(): void {
    const { suit } = this;
    if (!suit) return;
    const { cost } = this;
    if (cost && cost.getBagCount() < cost.count) ItemUtils.showCustomItemDetail(cost);
    else void submit(this.btn, () => SuitProxy.re.sendSuitStageUp(suit.refId));
  }
}
