import { CommonProxy } from '#data/player/CommonProxy';
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import { Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { ViewClass } from '#framework/view/BaseMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { BaseActivityTabMediator } from '#kit/activity/BaseActivityTabMediator';
import { CmdEnumActivityType } from '#protocol/net';
import { FeastMainUI } from '#ui/feast/FeastMain';
import { RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { bossVisitTimes, isBossPresent, nextVisitStart } from '../FeastRules';
import { FEAST_GREETING_KEY } from './FeastEnterDialog';
import { SubBoss } from './SubBoss';
import { SubFeast } from './SubFeast';
import { SubSearch } from './SubSearch';

const TABS = ['event', 'item', 'boss'];

/** Main view of the feast, with three tabs: guests at the door, the common table for donated dishes, and bosses. */
export class FeastMain extends view(FeastMainUI, eOpenRefId.Feast, BaseActivityTabMediator) {
  protected override getActivityType(): CmdEnumActivityType {
    return CmdEnumActivityType.reception;
  }

  protected override getSubNameList(): readonly ViewClass[] {
    return [SubSearch, SubFeast, SubBoss];
  }

  protected override listens(): EventHandlers {
    return onActivityChange(this.showBossLine);
  }

  protected override onInitUI(): void {
    if (!bindActivity(this, CmdEnumActivityType.reception)) return;
    FeastProxy.re.records.ask();
    super.onInitUI();
    for (const [i, tab] of TABS.entries()) RPMgr.setNode(this.ui.tab.items[i], RPFeastCtrl.path(tab));
    this.showBossLine();
    clock.loop(Second, this, this.showBossLine);
    if (FeastProxy.re.getTime() > 0 && CommonProxy.re.getIsDayFirst(FEAST_GREETING_KEY))
      clock.frameOnce(1, this, () => ViewMgr.it.push('FeastEnterDialog'));
  }

  private showBossLine(): void {
    const { imgOpen, imgWait, lbBoss } = this.ui;
    const row = FeastProxy.re.getTime() > 0 ? FeastProxy.re.getCurBossRefbyAll() : null;
    const [now, today] = [TimerUtils.serverTime, TimerUtils.getNowZeroPoint()];
    const isOpen = row !== null && isBossPresent(row, now, today);
    imgOpen.visible = isOpen;
    imgWait.visible = row !== null && !isOpen;
    if (!row) lbBoss.text = Language.p510;
    else if (isOpen)
      lbBoss.text = StringUtil.format(Language.w125, TimerUtils.leftTime(bossVisitTimes(row, today).end - now));
    else lbBoss.text = StringUtil.format(Language.w124, TimerUtils.leftTime(nextVisitStart(row, now, today) - now));
  }
}
