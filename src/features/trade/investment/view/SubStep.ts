import { ItemUtils } from '#data/item/ItemUtils';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eCURRENCY_INITIAL_TYPE } from '#framework/enums/eCURRENCY_INITIAL_TYPE';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CGuideUid } from '#framework/enums/guide';
import { eState } from '#framework/enums/investment';
import { EventCenter } from '#framework/facade/EventCenter';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { view } from '#framework/view/view';
import { flyItemToCounter } from '#kit/reward/flyToCounters';
import { UIHelper } from '#kit/UIHelper';
import { newFeatureBadge } from '#kit/view/newFeatureBadge';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdInvestmentInjectionRspMsg } from '#protocol/net';
import { SubStepUI } from '#ui/investment/SubStep';
import type { InvestmentInfoVO } from '../InvestmentInfoVO';
import { InvestmentProxy } from '../InvestmentProxy';
import { showProjectInfo } from './face';
import { InvestmentStepManager } from './InvestmentStepManager';

const TIP = 'InvestmentAuto';

/** Tab in which the player pays for a project step by step, illustrated by a comic. */
export class SubStep extends view(SubStepUI, eOpenRefId.investor, BaseTabMediator) {
  protected override listens(): EventHandlers {
    return {
      [CmdCode.InvestmentInjection]: this.onPaid,
      [CmdCode.InvestmentAutoFlag]: ({ autoFlag }) => {
        InvestmentStepManager.it.handlerAuto(autoFlag && this.mayGoOn);
        this.ui.boxAuto.refresh();
      },
      [CmdCode.FuncOpenBc]: this.showAutomatic,
    };
  }

  private get project(): InvestmentInfoVO | undefined {
    return InvestmentProxy.re.getTypeInvestmentInfoVOs1(eState.capitalInjection)[0];
  }
  private get mayGoOn(): boolean {
    return OpenMgr.checkOpenId(eOpenRefId.autoInvestor);
  }

  protected override onInitUI(): void {
    const { btnInvest, btnProjectTotal, boxAuto } = this.ui;
    btnInvest.clickHandler = () => this.invest();
    btnProjectTotal.clickHandler = () => pushView(btnProjectTotal, 'InvestmentListOverviewDialog');
    boxAuto.bind({
      get: () => this.mayGoOn && (this.project?.injectionInfo.autoFlag ?? false),
      set: (isOn) => this.switchAutomatic(isOn),
    });
    boxAuto.visible = !gameHooks.hideRecharge();
    if (gameHooks.functionClosed(eOpenRefId.autoInvestor)) UIHelper.addVipUnlockItem(boxAuto, eOpenRefId.autoInvestor);
    this.isGuideReady = true;
  }

  override collectGuideNode(): void {
    this.setGuideUI(CGuideUid.uid79, this.ui.btnInvest);
  }

  override byTabChanged(): void {
    const { project, ui } = this;
    this.showAutomatic();
    if (!project) return;
    const { baseInfo } = project;
    ui.boxComic.addChild(InvestmentStepManager.it.init(project, InvestmentProxy.re.isFirst, ui));
    ui.boxAuto.refresh();
    showProjectInfo(
      { imgQuality: ui.imgQuality, imgTxt: ui.imgTxt, imgIcon: ui.imgIcon, lblName: ui.lblName },
      baseInfo,
    );
    ui.uiReward.update([baseInfo.onceCost]);
    ui.uiReward1.update(baseInfo.onceReward);
  }

  override byBeforeTabChanged(): void {
    InvestmentStepManager.it.clear();
  }

  protected override onClose(): void {
    InvestmentStepManager.it.clear();
  }

  private onPaid({ info, reward }: CmdInvestmentInjectionRspMsg): void {
    const project = InvestmentProxy.re.getInvestmentInfoVO(Number(info?.baseInfo?.uniqueId));
    if (project) InvestmentStepManager.it.updateInfo(project);
    const gold = ItemUtils.server2itemList(reward).find(({ itemRefId }) => itemRefId === eCURRENCY_INITIAL_TYPE.GOLD);
    if (gold) flyItemToCounter(this.ui.boxComic, gold);
  }

  private invest(): void {
    const { project, ui } = this;
    const { it } = InvestmentStepManager;
    if (!project) return;
    const cost = project.baseInfo.onceCost;
    if (it.canInvestmentEnd()) void submit(ui.btnInvest, () => it.handleInvestmentEnd());
    else if (cost.getBagCount() < cost.count) {
      ItemUtils.moneyNotEnough();
      EventCenter.event(NotifyName.ITEM_NOT_ENOUGH, cost.itemRefId);
    } else if (!ui.boxAuto.check.selected) void it.onStageClick();
    else if (!it.isAutomatic) void submit(ui.btnInvest, () => it.sendAuto(true));
  }

  private showAutomatic(): void {
    newFeatureBadge.show(this.ui.boxAuto, eOpenRefId.autoInvestor, TIP);
  }

  private switchAutomatic(isOn: boolean): unknown {
    const { boxAuto } = this.ui;
    if (!OpenMgr.checkTipsOpen(eOpenRefId.autoInvestor)) return undefined;
    newFeatureBadge.hide(boxAuto, TIP);
    return submit(boxAuto, () => InvestmentStepManager.it.sendAuto(isOn));
  }
}
