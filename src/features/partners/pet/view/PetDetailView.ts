import { colour } from '#assets/art/tokens';
import { ItemUtils } from '#data/item/ItemUtils';
import { ItemVO } from '#data/item/ItemVO';
import { ERPIconType } from '#data/redpoint/RPIcon';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { eRpSkinType } from '#data/redpoint/RPTree';
import type { Node } from '#engine/Node';
import { attributeIcon, iconAttributes } from '#features/partners/companion/attributeLines';
import type { OwnerButton } from '#features/partners/companion/view/item/OwnerLine';
import { RPTalentPath } from '#features/partners/talent/RPTalentPath';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { affordableLevels } from '#features/partners/talent/TalentRules';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eITEM_SHOW_SALE_TYPE } from '#framework/enums/items';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { flashCounter } from '#kit/counter/TitleResInfoItem';
import { showOwnedOfNeeded } from '#kit/look';
import { UIHelper } from '#kit/UIHelper';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdPetInfoVO } from '#protocol/net';
import { PetDetailViewUI } from '#ui/pet/PetDetailView';
import { PetProxy } from '../PetProxy';
import { type PetRef, PetStarRefMgr } from '../PetRefs';
import * as rules from '../PetRules';
import { PetUtil } from '../PetUtil';
import { PetPage } from './PetPage';
import { starFacts } from './starFacts';

type Args = readonly [page: number, row: PetRef, pet: CmdPetInfoVO, isWorn?: boolean];

const { PetDetailTypeUpgrade, PetDetailTypeInject, PetDetailTypeBreak, upgradeItemId } = PetUtil;
const PAGES: readonly number[] = [PetDetailTypeUpgrade, PetDetailTypeInject, PetDetailTypeBreak];
const LEAP = 10;
const { languagePet } = Language;

/** Page about one of the player's pets. Shows the pet's partner, and has tabs for upgrading level, soul and stars. */
export class PetDetailView extends view(PetDetailViewUI, eOpenRefId.pet, PetPage)<Args> {
  private pet!: CmdPetInfoVO;
  private step = 1;
  /**
   * Whether the arrows page through the pets that have a partner. Otherwise, they page through pets without a partner.
   */
  private isWorn = false;

  protected override listens(): EventHandlers {
    const { ItemBc, PetInfo, PetLevelUp, PetInject, PetBreak, PetGift, PetReset, PetSale } = CmdCode;
    return {
      ...onAny([ItemBc, PetInfo, PetLevelUp, PetInject, PetBreak, PetGift, PetReset], this.refresh),
      [PetSale]: this.destroy,
      [CmdCode.PetPutOnOrTakeOff]: ({ uniqueId, operatorType }) => {
        const pet = PetProxy.re.getPetInfoByUniqueId(uniqueId);
        if (operatorType && pet) this.open(pet);
        else this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { ui } = this;
    ui.tabSide.selectHandler = () => this.refresh();
    ui.checkTen.bind({
      get: () => this.step === LEAP,
      set: (isOn) => {
        this.step = isOn ? LEAP : 1;
        this.refresh();
      },
    });
    ui.btnUpgrade.clickHandler = () => this.feed();
    ui.btnInjectOne.clickHandler = () => this.inject(ui.btnInjectOne, 1);
    ui.btnQuickInject.clickHandler = () => this.inject(ui.btnQuickInject, LEAP);
    ui.btnBreakOne.clickHandler = () => this.addStar();
    ui.btnReset.on('click', this, this.reset);
  }

  protected override updateUI(): void {
    const [page, , pet, isWorn = false] = this.args;
    this.isWorn = isWorn;
    this.one = this.pet = pet;
    this.ui.tabSide.selectedIndex = Math.max(0, PAGES.indexOf(page));
    this.open(pet);
  }

  /** Returns to the first tab. If the first tab is already selected, closes the view. */
  protected override onBtnClose(): void {
    const { tabSide } = this.ui;
    if (tabSide.selectedIndex > 0) tabSide.selectedIndex = 0;
    else this.destroy();
  }

  protected override get others(): readonly rules.Pet[] {
    return PetProxy.re.getWearPet(this.isWorn);
  }

  /** Called when the page shows another pet. Binds the badges for possible upgrades to the tabs and buttons. */
  protected override turned(): void {
    const { ui } = this;
    this.pet = PetProxy.re.getPetInfoByUniqueId(this.one.uniqueId ?? 0) ?? this.pet;
    const path = RPTalentPath.talentOnBattlePetPath(this.pet.talentRefId);
    const steps: readonly (readonly [step: string, button: Node])[] = [
      ['Upgrade', ui.btnUpgrade],
      ['Inject', ui.btnInjectOne],
      ['Break', ui.btnBreakOne],
    ];
    for (const [i, [step, button]] of steps.entries()) {
      for (const control of [ui.tabSide.items[i], button]) {
        RPMgr.setNode(control, RPPathMgr.p2(path, step), ERPIconType.Default, { skinType: eRpSkinType.upType });
      }
    }
    RPMgr.setNode(ui.owner.btnSecond, RPPathMgr.p2(path, RPPathMgr.None));
  }

  protected override refresh(): void {
    super.refresh();
    const { ui, pet } = this;
    const page = PAGES[ui.tabSide.selectedIndex] ?? PetDetailTypeUpgrade;
    ui.txtDesc.text = this.row.desc;
    ui.btnReset.gray = this.isUntouched || pet.talentRefId > 0;
    ui.owner.show(TalentProxy.re.getTalentInfoVO(pet.talentRefId), this.ownerButtons());
    ui.listInject.visible = page === PetDetailTypeInject;
    ui.listFact.visible = !ui.listInject.visible;
    if (page === PetDetailTypeUpgrade) this.showLevel();
    else if (page === PetDetailTypeInject) this.showSoul();
    else this.showStars();
  }

  /**
   * Shows the progress bar (`now` of `most`), and `panel` with the controls for the next upgrade. At the maximum, hides
   * the controls and returns false.
   */
  private showProgress(panel: Node, text: string, now: number, most: number): boolean {
    const { ui } = this;
    const isMax = now >= most;
    for (const one of [ui.boxUpgrade, ui.boxInject, ui.boxBreak]) one.visible = one === panel && !isMax;
    ui.lbMax.visible = isMax;
    ui.lbMax.text = Language.p804;
    ui.lbLevel.text = text;
    ui.lbProgress.text = `${now}/${most}`;
    ui.bar.value = now / most;
    return !isMax;
  }

  private showLevel(): void {
    const { ui, pet, step } = this;
    const { itemRefId: kind, level } = pet;
    const cap = rules.maxPetLevel(kind);
    const next = Math.min(cap, level + step);
    ui.checkTen.refresh();
    ui.listFact.array = iconAttributes(
      rules.shownAttributes(kind, pet),
      rules.shownAttributes(kind, { ...pet, level: next }),
    );
    if (this.showProgress(ui.boxUpgrade, `Lv.${level}`, level, cap)) {
      ui.costUpgrade.show(PetUtil.getUpgradeCost(kind, level, next));
    }
  }

  private showSoul(): void {
    const { ui, pet } = this;
    const soul = rules.soulOf(pet);
    if (!soul) return;
    const { level, needLevel } = soul;
    ui.listInject.array = this.row.attrId.map((type) => ({
      name: PetUtil.getPetAttrChineseName(type),
      icon: attributeIcon(type),
      value: rules.injectedAmount(pet, type),
      most: rules.maxInjected(soul, type),
    }));
    const isFull = this.isSoulFull;
    if (!this.showProgress(ui.boxInject, `${level}${Language.p908}`, level, rules.maxSoulLevel(soul.refId))) return;
    const [cost] = ItemUtils.design2itemList(isFull ? soul.costNext : soul.cost);
    ui.btnQuickInject.visible = ui.boxQuickInject.visible = !isFull;
    ui.btnInjectOne.label = isFull ? languagePet.petInjectUp : languagePet.petInjectOne;
    ui.costInject.show(cost ?? null);
    ui.costQuickInject.show(cost ? new ItemVO(cost.itemRefId, cost.count * LEAP) : null);
    ui.txtInjectDesc.text = isFull ? languagePet.petInjectDescFull : languagePet.petInjectDescNotFull;
    const isGrown = pet.level >= needLevel;
    const { petInjectNeedFull, petInjectNeedNotFull, petInjectNeedNotLevel } = languagePet;
    const need = isFull ? (isGrown ? petInjectNeedFull : petInjectNeedNotLevel) : petInjectNeedNotFull;
    ui.txtInjectNeed.text = StringUtil.format(need, needLevel);
    ui.txtInjectNeed.color = isFull && !isGrown ? colour.bad : colour.good;
  }

  private showStars(): void {
    const { ui } = this;
    const { itemRefId: kind, breakLevel } = this.pet;
    ui.listFact.array = starFacts(this.row, breakLevel);
    const isOpen = this.showProgress(ui.boxBreak, `${breakLevel}${Language.t43}`, breakLevel, rules.maxPetStars(kind));
    const { cost, owned } = this.starCost;
    if (!isOpen || !cost) return;
    ui.imgBreakCost.skin = cost.getItemIcon();
    ui.txtBreakCostName.text = cost.itemName;
    showOwnedOfNeeded(ui.txtBreakCostNum, owned, cost.count);
  }

  private get id(): number {
    return longToNumber(this.pet.uniqueId);
  }

  private get isUntouched(): boolean {
    return rules.petRefund(this.pet).length === 0;
  }

  private get isSoulFull(): boolean {
    return rules.injectableAttributes(this.pet).length === 0;
  }

  /** Price of the pet's next star, and the number of pets that the player can spend on this star (`owned`). */
  private get starCost(): { readonly cost: ItemVO | undefined; readonly owned: number } {
    const { itemRefId: kind, breakLevel } = this.pet;
    const [cost] = ItemUtils.design2itemList(PetStarRefMgr.it.getPetStarRef(kind, breakLevel)?.cost);
    return { cost, owned: cost ? PetProxy.re.getMaterialNum(this.pet, cost.itemRefId) : 0 };
  }

  private ownerButtons(): OwnerButton[] {
    const talent = this.pet.talentRefId;
    if (talent === 0) return [{ label: Language.BtnText.Sell, go: (button) => this.sell(button) }];
    const hand = (button: Node, id: number, isGiven: boolean) =>
      void submit(button, () => PetProxy.re.requestPetPutOnOrTakeOff(talent, id, isGiven));
    return [
      { label: Language.putDown, go: (button) => hand(button, this.id, false) },
      {
        label: Language.p802,
        go: (button) => PetUtil.showPetSelectView(talent, (id) => hand(button, id, true)),
      },
    ];
  }

  private feed(): void {
    const { itemRefId: kind, level } = this.pet;
    const costOf = (at: number): number => rules.foodForLevels(kind, at, at + 1);
    const wanted = Math.min(this.step, rules.maxPetLevel(kind) - level);
    if (wanted <= 0) {
      gameHooks.showTips(languagePet.petIsMaxEnhancedLimit);
      return;
    }
    const levels = affordableLevels(level, wanted, ItemUtils.getResItemNum(upgradeItemId), costOf);
    if (levels === 0) {
      gameHooks.showTips(languagePet.petNoEnoughEnhanceMaterial);
      flashCounter(upgradeItemId);
      UIHelper.showItemGetWay(new ItemVO(upgradeItemId, costOf(level)), this.mediatorName);
      return;
    }
    void submit(this.ui.btnUpgrade, () => PetProxy.re.requestPetLevelUp(this.id, level + levels));
  }

  private inject(button: Node, times: number): void {
    const soul = rules.soulOf(this.pet);
    if (!soul) return;
    const isFull = this.isSoulFull;
    if (isFull && this.pet.level < soul.needLevel) {
      gameHooks.showTips(StringUtil.format(languagePet.petInjectNeedNotLevel, soul.needLevel));
      return;
    }
    const cost = ItemUtils.design2itemList(isFull ? soul.costNext : soul.cost);
    if (ItemUtils.checkAndShowConsumeEnough(cost))
      void submit(button, () => PetProxy.re.requestPetInject(this.id, times));
  }

  private addStar(): void {
    const { cost, owned } = this.starCost;
    if (!cost || owned < cost.count) gameHooks.showTips(Language.p806);
    else void submit(this.ui.btnBreakOne, () => PetProxy.re.requestPetBreak(this.id));
  }

  private reset(): void {
    const { btnReset } = this.ui;
    if (this.pet.talentRefId > 0) gameHooks.showTips(languagePet.petIsEquipped);
    else if (this.isUntouched) gameHooks.showTips(languagePet.petNotEnhanced);
    else {
      pushView(btnReset, 'TalentRebuildDialog', {
        refund: ItemUtils.goods2itemList(rules.petRefund(this.pet)),
        text: languagePet.petResetTips,
        kept: '',
        confirm: () => submit(btnReset, () => PetProxy.re.requestPetReset(this.id)),
      });
    }
  }

  private sell(button: Node): void {
    const { saleType } = new ItemVO(this.pet.itemRefId, 1).getItemConfig() ?? {};
    if (!this.isUntouched) gameHooks.showTips(languagePet.petResetMsg);
    else if (!saleType || saleType === eITEM_SHOW_SALE_TYPE.notSell) gameHooks.showTips(languagePet.petCantSell);
    else PetUtil.handleSellPet([this.pet], button);
  }
}
