import { ItemUtils } from '#data/item/ItemUtils';
import { goalState } from '#features/activities/activity/StepRules';
import { CyclicityType } from '#framework/enums/activities';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { numberToChinese } from '#framework/util/NumberFormat';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { findProductPrice, orderProduct } from '#kit/view/pack';
import { CyclicityInvestmentViewUI } from '#ui/fair/CyclicityInvestmentView';
import { CyclicityActivityProxy, type FairRecord } from '../CyclicityActivityProxy';
import { FairPage } from './FairPage';

type PayOut = ReturnType<typeof payOuts>[number];

const payOuts = () => CyclicityActivityProxy.re.info?.payOuts ?? [];

/** Page of the fair with the investment plan. Players who buy the plan can claim a reward for each day of the fair. */
export class CyclicityInvestmentView extends view(CyclicityInvestmentViewUI, 0, FairPage) {
  protected readonly kind = CyclicityType.investment;
  private next = -1;

  private get product(): number {
    return Number(CyclicityActivityProxy.re.getConstant('InvestmentProductId'));
  }

  /** Resets `next`, so that the list scrolls to the next claimable reward each time the tab opens. */
  override byTabChanged(): void {
    this.next = -1;
    super.byTabChanged();
  }

  protected override show({ buyInvestment }: FairRecord): void {
    const { re } = CyclicityActivityProxy;
    const { btnPlan, imgBuy, imgReturn, lbReturn, lbVip, list } = this.ui;
    const offer = findProductPrice(this.product);
    imgBuy.visible = this.product > 0;
    btnPlan.show(buyInvestment ? Language.y42 : (offer?.price ?? Language.p625), buyInvestment || re.isOver);
    btnPlan.btnBuy.clickHandler = () => (buyInvestment ? gameHooks.showTips(Language.y42) : this.buy());
    lbVip.text = buyInvestment ? '' : (offer?.vip ?? '');
    const [atOnce] = ItemUtils.design2itemList(re.getConstant('InvestmentReward'));
    imgReturn.skin = atOnce?.getItemIcon() ?? '';
    lbReturn.text = atOnce?.count ?? 0;
    list.array = payOuts().map((row) => this.goalOf(row));
    const next = payOuts().findIndex(({ refId }) => payOutState(refId) === 'ready');
    if (next >= 0 && next !== this.next) list.scrollTo(next);
    this.next = next;
  }

  private buy(): void {
    if (CyclicityActivityProxy.re.isOver) gameHooks.showTips(Language.p510);
    else void orderProduct(this.ui.btnPlan.btnBuy, { product: this.product }, Language.fairPlan);
  }

  private goalOf({ refId, desc, reward }: PayOut): NamedClaim {
    const { re } = CyclicityActivityProxy;
    const { today, info } = re;
    const isLater = refId > today;
    const tap = (): void => {
      if (!info?.buyInvestment) this.buy();
      else gameHooks.showTips(StringUtil.format(Language.y47, numberToChinese(refId)));
    };
    const state = payOutState(refId);
    return {
      label: desc,
      state,
      now: Math.min(today, refId),
      goal: refId,
      rewards: ItemUtils.design2itemList(reward),
      ...(state === 'open' && {
        button: { label: isLater ? Language.t6 : Language.p625, isPale: isLater, skin: 'ui/kit/smallCoral.png', tap },
      }),
      isOver: re.isOver,
      take: () => re.sendCyclicityActivityTakeInvestmentReward(refId),
    };
  }
}

/** Returns the state of a day's reward in the investment plan. Without the plan, no reward can be claimed. */
function payOutState(refId: number): 'open' | 'ready' | 'done' {
  const { info, today } = CyclicityActivityProxy.re;
  return info?.buyInvestment ? goalState({ refId, goal: refId }, today, info.investmentReward) : 'open';
}
