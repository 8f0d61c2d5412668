import { ItemUtils } from '#data/item/ItemUtils';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { EventCenter } from '#framework/facade/EventCenter';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { UIHelper } from '#kit/UIHelper';
import { bindTabs } from '#kit/view/bindTabs';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType, type CmdItemVO } from '#protocol/net';
import { GrowFundViewUI } from '#ui/growFund/GrowFundView';
import { growFundCtrl } from '../badges';
import { GrowFundProxy } from '../GrowFundProxy';
import { FundRowState } from '../GrowFundRules';
import { GrowFundUtil } from './GrowFundUtil';
import { sumFundRewards } from './sumFundRewards';

const { format } = StringUtil;
const { ready, freeTaken } = FundRowState;

function fundTitle(fundType: number): string {
  const { Lang, w156 } = Language;
  return { 1: Lang.j8, 3: Lang.j10, 4: Lang.j11, 5: Lang.j9, 6: Lang.j12, 8: w156 }[fundType] ?? '';
}

/** Shows the growth funds: one tab for each fund, its pages, and the rewards of the selected page. */
export class GrowFundView extends activityPage(
  GrowFundViewUI,
  CmdEnumActivityType.GrowFundActivity,
  eOpenRefId.growFund,
) {
  private fundType = 0;
  private activityId = '';

  protected override getActivityId(): string {
    return this.activityId;
  }

  protected override listens(): EventHandlers {
    const { DynamicGrowFundInfo, DynamicGrowFundBuy, DynamicGrowFundProgressUpdateBc, DynamicGrowFundBuyBc } = CmdCode;
    return {
      ...onAny([DynamicGrowFundInfo, DynamicGrowFundBuy, DynamicGrowFundProgressUpdateBc, DynamicGrowFundBuyBc], () =>
        this.showPages(),
      ),
      [CmdCode.ProductInfo]: () => this.showPage(this.activityId),
      [CmdCode.DynamicGrowFundReward]: ({ free, reward }) => this.onReward(free, reward),
      [NotifyName.DIALOG_CLOSE]: (name) => name === 'ItemRewardDialog' && this.offerNext(),
    };
  }

  protected override onInitUI(): void {
    const { re } = GrowFundProxy;
    const { btnFund } = this.ui;
    if (!bindActivity(this, CmdEnumActivityType.GrowFundActivity)) return;
    btnFund.clickHandler = () => this.buy();
    for (const activityId of re.getInfoIds()) void re.sendDynamicGrowFundInfo(activityId);
  }

  protected override updateUI(): void {
    const { re } = GrowFundProxy;
    const left = re.getTypes();
    const shown = left.length > 0 ? left : re.getTypes(false);
    bindTabs(this.ui.listTab, shown, {
      label: fundTitle,
      badge: (fundType) => growFundCtrl.path(fundType),
      select: (fundType) => {
        this.fundType = fundType;
        this.showPages();
      },
    });
    for (const [index, item] of this.ui.listTab.items.entries()) item.$varName = `fund${shown[index]}`;
  }

  private get offered(): string[] {
    return GrowFundProxy.re.getActivityIdsByType(this.fundType);
  }

  private showPages(toLast = true): void {
    const { ui, offered } = this;
    const { re } = GrowFundProxy;
    this.setTitle(fundTitle(this.fundType));
    ui.lbConditionTitle.text = Language.fundGoal;
    bindTabs(ui.listPage, offered, {
      label: (activityId) => format(Language.fundPage, re.getTypeRefById(activityId)?.page ?? 0),
      badge: (activityId) => growFundCtrl.path(...re.badgeOf(activityId)),
      first: toLast ? offered.length - 1 : offered.indexOf(this.activityId),
      // Scroll to the first claimable reward, except after a claim: the page then keeps its scroll position.
      select: (activityId) => this.showPage(activityId, toLast || activityId !== this.activityId),
    });
  }

  private showPage(activityId: string, scrolls = false): void {
    this.selectPage(activityId);
    const { ui } = this;
    const { re } = GrowFundProxy;
    const [row, info] = [re.getTypeRefById(activityId), re.getFundInfo(activityId)];
    if (!row) return;
    const priceIcon = GrowFundUtil.priceIconOf(row);
    ui.img.skin = row.bg && PathUtil.getGrowthFund(row.bg);
    ui.lbValue.text = row.value;
    ui.lbFundDesc.text = row.fundDesc;
    ui.btnFund.visible = ui.labVipExp.visible = info?.buy === false;
    ui.imgBought.visible = info?.buy === true;
    ui.lblInvest.text = GrowFundUtil.genGrowthFundBtnName(row);
    ui.imgPrice.skin = priceIcon;
    ui.imgPrice.visible = priceIcon !== '';
    ui.labVipExp.text = GrowFundUtil.genLabVipExp(row);
    const rows = re.getPageListData(activityId);
    ui.listReward.array = rows;
    const firstIn = (state: FundRowState): number => rows.findIndex((one) => one.state === state);
    if (scrolls) ui.listReward.scrollTo(Math.max(0, firstIn(ready) < 0 ? firstIn(freeTaken) : firstIn(ready)));
  }

  /** Selects a fund page. Analytics log that the player leaves the previous page and opens this page. */
  private selectPage(activityId: string): void {
    const isOther = this.activityId !== '' && this.activityId !== activityId;
    if (isOther) this.logEvent(false);
    this.activityId = activityId;
    if (isOther) this.logEvent(true);
  }

  private buy(): void {
    void GrowFundUtil.growthFundBuy(this.activityId, this.ui.btnFund);
  }

  /**
   * Shows the claimed rewards. After a free reward, also shows which rewards the player would get by buying the fund.
   */
  private onReward(isFree: boolean, reward: readonly CmdItemVO[]): void {
    const items = ItemUtils.server2itemList(reward);
    const row = GrowFundProxy.re.getTypeRefById(this.activityId);
    if (isFree && row) {
      const { genGrowthFundBtnName, genLabVipExp, priceIconOf } = GrowFundUtil;
      const extra = sumFundRewards(this.activityId, [freeTaken, ready]);
      const price = genGrowthFundBtnName(row);
      const icon = priceIconOf(row);
      UIHelper.showExtraRewardView(items, Language.t49, extra, () => this.buy(), price, icon, genLabVipExp(row));
    } else UIHelper.showRewardView(items);
    this.showPages(false);
  }

  /** Offers to switch to the next fund page if all rewards of the current page are claimed. */
  private offerNext(): void {
    const { offered, activityId, fundType } = this;
    const page = GrowFundProxy.re.getTypeRefById(activityId)?.page ?? 0;
    if (!offered.includes(activityId) || activityId === offered.at(-1)) return;
    UIHelper.showConfirmView(format(Language.w227, fundTitle(fundType), page, page + 1), () => this.showPages());
  }

  protected override onClose(): void {
    EventCenter.eventAll(NotifyName.MAIN_CITY_UPDATE_ICON);
  }
}
