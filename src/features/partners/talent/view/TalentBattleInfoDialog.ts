import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { GlobalData } from '#data/player/GlobalData';
import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { getConstantRefNumber } from '#data/ref/constants';
import type { Node } from '#engine/Node';
import type { PointerEvent } from '#engine/Stage';
import { companionSlots } from '#features/partners/companion/companionSlots';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import type { eBATTLE } from '#framework/enums/talents';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { UserLocalStore } from '#framework/util/UserLocalStore';
import { view } from '#framework/view/view';
import { EffectHelper } from '#kit/effect/EffectHelper';
import { EffectParams } from '#kit/effect/EffectParams';
import { CommonLabelEffectScript } from '#kit/script/CommonLabelEffectScript';
import { MusicManager } from '#kit/sound/MusicManager';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { TalentBattleInfoDialogUI } from '#ui/talent/TalentBattleInfoDialog';
import { RPTalentPath } from '../RPTalentPath';
import { TalentProxy } from '../TalentProxy';
import { affordableLevels, totalLevelCost } from '../TalentRules';
import { TalentUtil } from '../TalentUtil';
import { partnerFacts } from './facts';
import type { TalentSkillItem1 } from './item/TalentSkillItem1';
import { leaveLineUp } from './leaveLineUp';
import { PartnerPage } from './PartnerPage';

const { GOLD } = eCURRENCY_INITIAL_TYPE;
const NAME = 'TalentBattleInfoDialog';

/**
 * Checkboxes for raising a partner by several levels at once. Each checkbox appears when the game feature `fnId` is
 * unlocked.
 */
const MULTI_LEVEL_BOXES = [
  { box: 'boxTen', count: 10, fnId: eOpenRefId.talentTen },
  { box: 'boxHundred', count: 100, fnId: eOpenRefId.talentHundred },
] as const;
const isOpen = (fnId: number): boolean => gameHooks.functionClosed(fnId) === '';

/** Page of a partner that the player has: attributes, skills, upgrades and line-up. */
export class TalentBattleInfoDialog extends view(TalentBattleInfoDialogUI, eOpenRefId.talent, PartnerPage)<
  readonly [talent: number, battle?: eBATTLE]
> {
  protected override listens(): EventHandlers {
    const { TalentList, TalentActiveBc, TalentOnBattle, TalentOnBattleBc, TalentReset, TalentPowerBc, TalentStarUp } =
      CmdCode;
    return {
      ...onAny([TalentList, TalentActiveBc, TalentOnBattle, TalentOnBattleBc, TalentReset], this.refresh),
      ...onAny(
        [TalentPowerBc, TalentStarUp, CmdCode.TalentSkillLevelUp, CmdCode.TalentProficiencyLevelUp],
        this.refresh,
      ),
      ...onAny(
        [CmdCode.ItemBc, CmdCode.PlayerBc, CmdCode.VehiclePutOnOrTakeOff, CmdCode.PetPutOnOrTakeOff],
        this.refresh,
      ),
      [NotifyName.FUC_OPEN_NEW]: this.refresh,
      [NotifyName.postCloseTalentTrainingDialog]: this.refresh,
      [CmdCode.TalentLevelUp]: this.celebrate,
      [NotifyName.CLOSE_TARGET]: (name) => {
        if (name === NAME || name === 'TalentTrainingUseItemDialog') this.destroy();
      },
    };
  }

  /** Highest level that partners can reach at the player's current level. */
  private get maxLevel(): number {
    return GlobalData.player.playerLevelRef?.maxTalentLevel ?? 0;
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { ui } = this;
    ui.lbPower.addScript(CommonLabelEffectScript);
    ui.listSelect.selectHandler = (tab: number) => {
      ui.listSkill.visible = tab === 1;
      ui.boxLv.visible = tab !== 1;
      ui.listTemperament.visible = tab !== 1;
    };
    ui.listSkill.renderHandler = (cell: TalentSkillItem1, index: number) =>
      cell.setData(ui.listSkill.getItem(index), this.id, this.talent.star);
    this.bindCounts();
    ui.btnLevelUp.clickHandler = (tap: PointerEvent) => this.levelUp(tap);
    ui.btnOnBattle.clickHandler = () => this.joinLineUp();
    ui.btnUnBattle.clickHandler = () => leaveLineUp(ui.btnUnBattle, this.id);
    const leads: readonly (readonly [Node, () => void])[] = [
      [ui.btnFurtherEducation, () => pushView(ui.btnFurtherEducation, 'TalentFurtherDialog', [this.id])],
      [ui.btnStudy, () => GetWayMgr.it.pushMediatorOfId(eOpenRefId.talentTraining, [this.id])],
      [ui.btnPotential, () => this.openPotential()],
      [ui.btnAureole, () => this.openAureole()],
      [ui.boxFetters, () => pushView(ui.boxFetters, 'TalentFettersDialog', [this.talent])],
      [ui.boxRebuild, () => this.reset()],
      [ui.listTemperament, () => pushView(ui.listTemperament, 'AttributeDialog', this.id)],
    ];
    for (const [medal, go] of leads) medal.clickHandler = go;
    const { uid55, uid57, uid58, uid83, uid136, uid137, uid143 } = CGuideUid;
    this.setGuideUI(uid55, ui.btnOnBattle);
    this.setGuideUI(uid57, ui.boxTen);
    this.setGuideUI(uid58, ui.btnLevelUp);
    this.setGuideUI(uid136, () => ui.listSelect.items[1]);
    this.setGuideUI(uid137, () => ui.listSkill.getCell(0)?.btnLvUp);
    this.setGuideUI(uid143, ui.btnStudy);
    this.setGuideUI(uid83, ui.boxVehicle);
  }

  protected override turned(): void {
    const { ui, id } = this;
    ui.lbPower.getScript(CommonLabelEffectScript).forget();
    ui.listSelect.selectedIndex = 0;
    RPMgr.setNode(ui.btnLevelUp, RPTalentPath.talentOnBattleLevelUpPath(id));
    RPMgr.setNode(ui.btnFurtherEducation, RPTalentPath.talentOnBattleBaseStarPath(id));
    RPMgr.setNode(ui.btnAureole, RPTalentPath.talentAureolePath(id));
    RPMgr.setNode(ui.btnStudy, RPTalentPath.talentOnBattleTrainingPath(id));
    RPMgr.setNode(ui.btnPotential, RPTalentPath.talentOnBattleBasePotentialPath(id));
    RPMgr.setNode(ui.listSelect.items[1], RPTalentPath.talentOnBattleBaseSkillPath(id), ERPIconType.Default);
  }

  protected override refresh(): void {
    super.refresh();
    const { ui, talent, maxLevel: cap, id } = this;
    const { level, ref, onBattle } = talent;
    const power = TalentProxy.re.getTalentPower(id);
    ui.labLevel.text = `LV.${level}`;
    ui.barLevel.value = cap > 0 ? level / cap : 0;
    ui.labMaxLevel.text = `${level}/${cap}`;
    ui.lbPower.text = MathUtil.brief(power);
    ui.lbPower.getScript(CommonLabelEffectScript).updateNumber(power);
    ui.listSkill.array = TalentUtil.getTalentSkill(id);
    ui.btnOnBattle.visible = !onBattle;
    ui.btnOnBattle.gray = TalentUtil.isUpBattle();
    ui.btnUnBattle.visible = onBattle;
    // Gray buttons still react to taps: they show a message about the missing requirement.
    ui.btnLevelUp.gray = level >= cap;
    ui.btnStudy.gray = gameHooks.functionClosed(eOpenRefId.talentTraining) !== '';
    ui.btnPotential.visible = TalentProxy.re.isPotentialEnable(id);
    ui.btnPotential.gray = !TalentProxy.re.isPotentialAllowUpgrade(id);
    ui.btnAureole.visible = TalentProxy.re.isAureoleEnable(id);
    ui.btnAureole.gray = !TalentProxy.re.isAureoleLevelUp(id);
    ui.boxFetters.visible = ref.fettersList !== '';
    ui.boxVehicle.show(id, companionSlots.boxVehicle);
    ui.boxPet.show(id, companionSlots.boxPet);
    this.showCounts();
    this.showUpgrade();
  }

  // Raising the level

  /** Number of levels to buy at once: the saved choice if its checkbox is visible, otherwise 1. */
  private get wanted(): number {
    const chosen = UserLocalStore.getUpgradeChoice();
    const way = MULTI_LEVEL_BOXES.find(({ count }) => count === chosen);
    return way && isOpen(way.fnId) ? chosen : 1;
  }

  private bindCounts(): void {
    for (const { box, count } of MULTI_LEVEL_BOXES) {
      this.ui[box].bind({
        get: () => this.wanted === count,
        set: (isOn) => {
          UserLocalStore.setUpgradeChoice(isOn ? count : 1);
          this.showCounts();
          this.showUpgrade();
        },
      });
    }
  }

  private showCounts(): void {
    for (const { box, fnId } of MULTI_LEVEL_BOXES) {
      this.ui[box].visible = isOpen(fnId);
      this.ui[box].refresh();
    }
  }

  private costOf(levels: number): number {
    const { level, ref } = this.talent;
    return totalLevelCost(ref.growingType, level, level + levels);
  }

  /** Shows the price of the chosen number of levels, and the gain. At the highest level, shows the next level's gain. */
  private showUpgrade(): void {
    const levels = Math.min(this.wanted, Math.max(0, this.maxLevel - this.talent.level));
    this.ui.labCurNum.show(new ItemVO(GOLD, this.costOf(levels)));
    this.ui.listTemperament.array = partnerFacts(this.talent, Math.max(1, levels));
  }

  private levelUp(tap: PointerEvent): void {
    const { level, ref } = this.talent;
    const wanted = Math.min(this.wanted, this.maxLevel - level);
    if (wanted <= 0) {
      gameHooks.showTips(GlobalData.player.isOnLastLevel ? Language.p764 : Language.p763);
      return;
    }
    if (level > ref.maxLevel) {
      gameHooks.showTips(Language.p764);
      return;
    }
    const gold = ItemUtils.getResItemNum(GOLD);
    const levels = affordableLevels(level, Math.min(wanted, ref.maxLevel + 1 - level), gold, (at) =>
      TalentUtil.getTalentLevelCostNum(ref.growingType, at),
    );
    if (levels === 0) {
      UIHelper.showItemGetWay(new ItemVO(GOLD, this.costOf(wanted)), NAME);
      EventCenter.event(NotifyName.ITEM_NOT_ENOUGH, GOLD);
      return;
    }
    tap.stopPropagation();
    void submit(this.ui.btnLevelUp, () => TalentProxy.re.sendTalentLevelUp(this.id, level + levels));
  }

  private celebrate(): void {
    const { boxEffect } = this.ui;
    const [x, y] = [boxEffect.width / 2, boxEffect.height / 2];
    MusicManager.ins().playSound('10yingcaishengji');
    // Stop the animation of the previous upgrade.
    boxEffect.destroyChildren();
    EffectHelper.playSpineBatch(
      [
        EffectParams.create('talentUpgrade/spineBack/ycsj_di', { x, y }),
        EffectParams.create('talentUpgrade/spineAdd/ycsj_01', { x, y }, 'lighter'),
      ],
      boxEffect,
    );
    this.refresh();
  }

  // Line-up, reset, star maps and aureoles

  private joinLineUp(): void {
    const { btnOnBattle } = this.ui;
    if (TalentUtil.isUpBattle()) gameHooks.showTips(Language.y124);
    else void submit(btnOnBattle, () => TalentProxy.re.sendTalentOnBattle(this.id, true));
  }

  private reset(): void {
    const { id, ui } = this;
    const refund = TalentUtil.getRebuildReward(id);
    if (refund.length === 0) gameHooks.showTips(Language.p761);
    else if (this.talent.onBattle) gameHooks.showTips(Language.p762);
    else {
      const confirm = () => submit(ui.boxRebuild, () => TalentProxy.re.sendTalentReset(id));
      pushView(ui.boxRebuild, 'TalentRebuildDialog', { refund, confirm });
    }
  }

  private openPotential(): void {
    const { btnPotential } = this.ui;
    if (TalentProxy.re.isPotentialAllowUpgrade(this.id)) pushView(btnPotential, 'TalentPotentialView', [this.id, NAME]);
    else gameHooks.showTips(StringUtil.format(Language.p766, TalentProxy.re.getPotentialOpenStar()));
  }

  private openAureole(): void {
    if (TalentProxy.re.isAureoleLevelUp(this.id)) pushView(this.ui.btnAureole, 'TalentAureoleDialog', [this.talent]);
    else gameHooks.showTips(StringUtil.format(Language.y111, getConstantRefNumber('AureoleUnlock')));
  }
}
