import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { privilegeWeeklyCardCtrl } from '#features/payments/privilege/badges';
import { PrivilegeWeeklyCardView } from '#features/payments/privilege/view/PrivilegeWeeklyCardView';
import { type FeatureTab, FeatureTabs } from '#features/town/funcOpen/FeatureTabs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { view } from '#framework/view/view';
import { RechargeCardViewUI } from '#ui/superCard/RechargeCardView';
import { RechargeLifelongPrivilegeView } from './RechargeLifelongPrivilegeView';
import { SuperCardView } from './SuperCardView';

const { privilegeWeeklyCard, LifelongPrivilege, WeeklyCard } = eOpenRefId;

/** Shop with three tabs: the list of privileges, the lifelong privilege, and the weekly card. */
export class RechargeCardView extends view(RechargeCardViewUI, 0, FeatureTabs) {
  protected override allTabs(): readonly FeatureTab[] {
    return [
      {
        fnId: privilegeWeeklyCard,
        page: () => PrivilegeWeeklyCardView,
        badge: () => privilegeWeeklyCardCtrl.path('privilegeWeeklyCard'),
      },
      {
        fnId: LifelongPrivilege,
        page: () => RechargeLifelongPrivilegeView,
        badge: () => RPPathMgr.prePath(LifelongPrivilege),
      },
      { fnId: WeeklyCard, page: () => SuperCardView, badge: () => RPPathMgr.prePath(WeeklyCard) },
    ];
  }
}
