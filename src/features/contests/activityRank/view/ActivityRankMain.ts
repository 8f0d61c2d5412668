import { RPMgr } from '#data/redpoint/RPMgr';
import { FunctionOpenRefMgr } from '#data/ref/tables/CommonRefs';
import { Markup } from '#engine/text/markup';
import { bindActivity } from '#features/activities/activity/view/bindActivity';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eSystemType } from '#framework/enums/eSystemType';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import type { ViewClass } from '#framework/view/BaseMediator';
import { view } from '#framework/view/view';
import { BaseActivityTabMediator } from '#kit/activity/BaseActivityTabMediator';
import { UIHelper } from '#kit/UIHelper';
import { CmdEnumActivityType } from '#protocol/net';
import { ActivityRankMainUI } from '#ui/activityRank/ActivityRankMain';
import { ActivityRankProxy } from '../ActivityRankProxy';
import { RPForwardRankCtrl } from '../badges';
import { SubConsume } from './SubConsume';
import { SubDiscount } from './SubDiscount';
import { SubGift } from './SubGift';
import { SubRank } from './SubRank';
import { SubRecharge } from './SubRecharge';
import { SubSale } from './SubSale';
import { SubTurn } from './SubTurn';

/** Main view of the daily spending contest, with tabs for ranking, prize wheel, offers and rewards. */
export class ActivityRankMain extends view(ActivityRankMainUI, eOpenRefId.ForwardRank, BaseActivityTabMediator) {
  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.ForwardRank;
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return [SubRank, SubTurn, SubSale, SubGift, SubRecharge, SubConsume, SubDiscount];
  }

  protected override addTabItems(): void {
    for (const [index, item] of this.ui.tab.items.entries()) RPMgr.setNode(item, RPForwardRankCtrl.path(index));
  }

  protected override onInitUI(): void {
    const { records } = ActivityRankProxy.re;
    const activity = bindActivity(this, CmdEnumActivityType.ForwardRank, Language.p510);
    if (!activity) return;
    if (!records.get()?.config) {
      gameHooks.showTips(Language.p510);
      this.destroy();
      return;
    }
    super.onInitUI();
    const name = FunctionOpenRefMgr.it.getFunctionOpenRefById(eOpenRefId.ForwardRank)?.name ?? '';
    this.setTitle(activity.title || name);
    this.ui.btnTips.clickHandler = () =>
      UIHelper.showSysDescView(eSystemType.income, Markup.ours(records.get()?.config?.desc ?? ''));
    records.ask();
  }
}
