import type { ItemVO } from '#data/item/ItemVO';
import { RPMgr } from '#data/redpoint/RPMgr';
import { Image } from '#engine/ui/Image';
import { FightUtil } from '#features/partners/fight/FightUtil';
import { ActivityProxy } from '#features/payments/monthCard/ActivityProxy';
import { goldAddedByCard } from '#features/payments/monthCard/MonthCardRules';
import { FightProxy } from '#features/story/battle/FightProxy';
import { eMonthCardType } from '#framework/enums/activities';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { MainlineEventType } from '#framework/enums/mainline';
import { gameHooks } from '#framework/hooks';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { topLayerCentre } from '#kit/reward/flyToCounters';
import { ItemCountChangedFlyItem } from '#kit/tips/ItemCountChangedFlyItem';
import type { MainlineMapViewUI } from '#ui/mainline/MainlineMapView';
import { mainlineHooks } from '../../hooks';
import { MainLineAutoFightMgr } from '../../MainLineAutoFightMgr';
import { MainlineProxy } from '../../MainlineProxy';
import { StageRefMgr, type StoryLevel } from '../../MainlineRefs';
import { parseStepIds, stepPrice } from '../../MainlineRules';
import { showPowerGauge } from './showPowerGauge';

const { DOLLAR } = eCURRENCY_INITIAL_TYPE;
const POWER = { short: '#ff8383', enough: '#73f39c' };
const MARK = 30;
/** Offset in pixels that centres the glitter effect on the medal of the monthly card button. */
const GLITTER = { x: -22, y: -24 };

/** Status displays of the story map: progress, price of the next step, and the enemy's power before a battle. */
export class MapStatus {
  constructor(private readonly ui: MainlineMapViewUI) {}

  show(stage: StoryLevel): void {
    const { btnBuyBuff, boxForward, boxBoss } = this.ui;
    const isBoss = MainlineProxy.re.getCurrentEvent()?.eventType === MainlineEventType.BOSS;
    this.showProgress(stage);
    this.showPrice();
    btnBuyBuff.visible = !isBoss && !gameHooks.hideRecharge() && gameHooks.functionClosed(eOpenRefId.monthCard) === '';
    EffectHelper.putAtlasEffect('dress/getNewClothes', btnBuyBuff, GLITTER, 1.4, 'lighter');
    this.showCards();
    boxForward.visible = !isBoss;
    boxBoss.visible = isBoss;
    if (isBoss) this.showBoss();
  }

  /** Shows a badge while the player can claim money that a monthly card has collected. */
  showCards(): void {
    const { re } = ActivityProxy;
    const waits = [eMonthCardType.silver, eMonthCardType.gold].some((type) => re.getMonthCard(type)?.canTakeCulReward);
    RPMgr.setIcon(waits, this.ui.btnBuyBuff);
  }

  /** Shows an animation with the money that the silver monthly card saved on the step just walked. */
  showSpared(): void {
    const { re } = MainlineProxy;
    const step = StageRefMgr.it.getStepRefById(re.getCurrentRefId(), re.getCurrentLevelStep());
    const power = FightUtil.getTotalTalentPower();
    if (step) this.animateCardGain(stepPrice(step, power) - stepPrice(step, power, mainlineHooks.priceChange()));
  }

  /** Shows an animation with the money that the gold monthly card added to the found items. */
  showAdded(found: readonly ItemVO[]): void {
    const money = found.find(({ itemRefId }) => itemRefId === DOLLAR)?.count ?? 0;
    this.animateCardGain(goldAddedByCard(ActivityProxy.re.storyChange(eMonthCardType.gold), money));
  }

  /**
   * Shows an amount of money that rises and fades out. Starts to the left of the monthly card button, because there is
   * no room for the number at the edge of the screen.
   */
  private animateCardGain(money: number): void {
    const { btnBuyBuff } = this.ui;
    if (money <= 0 || !btnBuyBuff.visible) return;
    const { x, y } = topLayerCentre(btnBuyBuff);
    new ItemCountChangedFlyItem().flyAndFadeOut(DOLLAR, money, { x: x - btnBuyBuff.width, y });
  }

  private showPrice(): void {
    const { re } = MainlineProxy;
    const next = StageRefMgr.it.getStepRefById(re.getCurrentRefId(), re.getCurrentLevelStep() + 1);
    MainLineAutoFightMgr.it.updateStepCost();
    if (next) showPowerGauge(this.ui, next, FightUtil.getTotalTalentPower(), MainLineAutoFightMgr.it.stepPrice);
  }

  private showProgress(stage: StoryLevel): void {
    const { barStep, boxMark, boxBossHead, imgBossHead } = this.ui;
    const count = parseStepIds(stage).length;
    const walked = MainlineProxy.re.getCurrentLevelStep();
    barStep.value = walked / count;
    boxMark.destroyChildren();
    for (let step = 1; step < count; step++) {
      const mark = new Image();
      mark.skin = 'ui/mainline/map/jqpt_jd_03.png';
      mark.size(MARK, MARK).pos((boxMark.width / count) * step - MARK / 2, -6);
      mark.gray = walked < step;
      boxMark.addChild(mark);
    }
    const last = StageRefMgr.it.getStepRefById(stage.stageRefId, count);
    const [rival] = last?.lastEventType === MainlineEventType.BOSS ? FightProxy.re.getEnemyList(last.enemy) : [];
    boxBossHead.visible = rival !== undefined;
    if (rival) imgBossHead.skin = PathUtil.getPaintingHeadBase(rival.talentId);
  }

  powerChanged(): void {
    this.showPrice();
    if (this.ui.boxBoss.visible) this.comparePower();
  }

  private get rivals(): string {
    const { re } = MainlineProxy;
    return StageRefMgr.it.getStepRefById(re.getCurrentRefId(), re.getCurrentLevelStep())?.enemy ?? '';
  }

  private showBoss(): void {
    this.ui.viewBoss.setData(this.rivals);
    this.comparePower();
  }

  private comparePower(): void {
    const { lbEnemyPower, lbMyPower } = this.ui;
    const [enemy, own] = [FightUtil.getEnemyPower(Number(this.rivals)), FightUtil.getTotalTalentPower()];
    lbEnemyPower.text = MathUtil.brief(enemy);
    lbMyPower.text = MathUtil.brief(own);
    lbMyPower.color = enemy > own ? POWER.short : POWER.enough;
  }
}
