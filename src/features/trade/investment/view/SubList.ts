import { ItemUtils } from '#data/item/ItemUtils';
import { clock } from '#engine/Clock';
import { ease } from '#engine/ease';
import type { PointerEvent } from '#engine/Stage';
import { PrivilegeProxy } from '#features/payments/privilege/PrivilegeProxy';
import { PrivilegeType } from '#features/payments/privilege/PrivilegeRules';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eState } from '#framework/enums/investment';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { pushView, submitThenPause } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SubListUI } from '#ui/investment/SubList';
import { InvestmentProxy } from '../InvestmentProxy';
import { quickMode } from '../quickMode';
import { showProjectCardCount } from './cards';

const TIP = 'InvestmentQuick';
const SLIDE_MS = 300;
const NEXT_MS = 40;
const CELEBRATE_MS = 500;

/** Tab that lists the projects, up to three, that the player can accept. */
export class SubList extends view(SubListUI, eOpenRefId.investor, BaseTabMediator) {
  protected override listens(): EventHandlers {
    const { InvestmentRefresh, InvestmentList, InvestmentQuickStart, InvestmentQuickInjection } = CmdCode;
    const { PlayerAppendInfoSave, FuncOpenBc, ItemBc } = CmdCode;
    return {
      ...onAny([PlayerAppendInfoSave, InvestmentQuickStart, InvestmentList], () => this.showOffers()),
      [InvestmentRefresh]: () => this.showOffers(true),
      [InvestmentQuickInjection]: this.celebrate,
      [FuncOpenBc]: this.showAutomatic,
      [ItemBc]: this.showCost,
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    const { btnProjectTotal, btnChange, btnAuto, imgAuto } = ui;
    btnProjectTotal.clickHandler = () => pushView(btnProjectTotal, 'InvestmentListOverviewDialog');
    btnChange.clickHandler = (tap: PointerEvent) => this.change(tap);
    imgAuto.clickHandler = () => {
      if (!OpenMgr.checkTipsOpen(eOpenRefId.quickInvestor)) return;
      pushView(imgAuto, 'InvestmentAutoSetting');
      newFeatureBadge.hide(imgAuto, TIP);
    };
    if (quickMode.get() && !this.mayBeQuick) void quickMode.set(false);
    btnAuto.bind({ get: quickMode.get, set: (isOn) => this.switchQuick(isOn) });
    if (gameHooks.functionClosed(eOpenRefId.quickInvestor))
      UIHelper.addVipUnlockItem(imgAuto, eOpenRefId.quickInvestor);
    imgAuto.visible = !gameHooks.hideRecharge();
    this.showAutomatic();
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid66, this.ui.view2.btn);
  }

  override byTabChanged(): void {
    this.showCost();
    this.showOffers(true);
    this.celebrate();
  }

  private showOffers(slides = false): void {
    const { view1, view2, view3, btnAuto } = this.ui;
    const offers = InvestmentProxy.re.getTypeInvestmentInfoVOs1(eState.notAccepted);
    btnAuto.refresh();
    this.ui.boxNone.visible = offers.length === 0;
    for (const [i, row] of [view1, view2, view3].entries()) {
      const offer = offers[i];
      row.visible = offer !== undefined;
      if (!offer) continue;
      row.setData(offer.baseInfo);
      if (slides) row.sway.from({ x: -row.width }, SLIDE_MS, ease.quadOut, i * NEXT_MS);
    }
  }

  private showCost(): void {
    showProjectCardCount(this.ui);
  }

  private showAutomatic(): void {
    const { imgAuto } = this.ui;
    imgAuto.gray = !OpenMgr.checkOpenId(eOpenRefId.quickInvestor);
    newFeatureBadge.show(imgAuto, eOpenRefId.quickInvestor, TIP);
  }

  private get mayBeQuick(): boolean {
    return PrivilegeProxy.re.isEffectiveByType(PrivilegeType.investor);
  }

  /**
   * Switches quick mode, which makes all payments for a project at once. If the player lacks the privilege for quick
   * mode, opens the dialog that sells it.
   */
  private switchQuick(isOn: boolean): unknown {
    if (this.mayBeQuick) return quickMode.set(isOn);
    if (gameHooks.hideRecharge()) return undefined;
    const reason = OpenMgr.checkOpen(eOpenRefId.quickInvestor);
    if (reason) gameHooks.showTips(reason);
    pushView(this.ui.btnAuto, 'PrivilegeDialog', reason);
    return undefined;
  }

  private change(tap: PointerEvent): void {
    const { btnChange } = this.ui;
    const { re } = InvestmentProxy;
    const swap = (): void => {
      const card = `1_${eCURRENCY_INITIAL_TYPE.PROJECT_CARD}_1`;
      if (ItemUtils.checkAndShowConsumeEnoughWithLog(card, tap))
        void submitThenPause(btnChange, re.sendInvestmentRefresh);
    };
    if (re.isInvestmentInfoVO(eState.notAccepted)) UIHelper.showConfirmView(Language.Lang.l14, swap);
    else swap();
  }

  /**
   * If a project was just finished, opens the dialog about it after a short pause. During the pause, the player can't
   * replace the offered projects.
   */
  private celebrate(): void {
    const { btnChange } = this.ui;
    const completed = InvestmentProxy.re.takeCompleted();
    if (!completed) return;
    btnChange.mouseEnabled = false;
    clock.once(CELEBRATE_MS, btnChange, () => {
      btnChange.mouseEnabled = true;
      ViewMgr.it.push('CompleteDialog', [completed]);
    });
  }
}
