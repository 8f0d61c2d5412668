import { ItemUtils } from '#data/item/ItemUtils';
import { RPMgr } from '#data/redpoint/RPMgr';
import { RPPathMgr } from '#data/redpoint/RPPathMgr';
import { clock } from '#engine/Clock';
import { Minute } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { AppFacade } from '#framework/facade/AppFacade';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { GetWayMgr } from '#framework/jump/GetWayMgr';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { ViewMgr } from '#framework/view/ViewMgr';
import { TabActivityRankUI } from '#ui/activityRank/item/TabActivityRank';
import { ActivityRankProxy } from '../../ActivityRankProxy';
import { rankCount } from '../../ActivityRankRules';
import type { ForwardRankVO } from '../../ForwardRankVO';
import { forwardRankRows } from '../forwardRankRows';

const { ForwardRank } = eOpenRefId;
const { ACTIVITY_ALL_REFRESH, ACTIVITY_KNOWN, ACTIVITY_REMOVE } = DynamicActivityNames;

/** Main city card for the spending contest: leader, time left, and the score needed for the next rank. */
export class TabActivityRank extends TabActivityRankUI {
  /** Player's rank and score at the last update, to detect changes. */
  private lastStanding = '';

  constructor() {
    super();
    const news = [ACTIVITY_ALL_REFRESH, ACTIVITY_KNOWN, ACTIVITY_REMOVE, NotifyName.FUC_OPEN_NEW] as const;
    AppFacade.it.listen(this, onAny(news, this.update));
    this.imgWin.clickHandler = () => GetWayMgr.it.pushMediatorOfIdWithoutArgs(ForwardRank);
    this.imgTip.clickHandler = () => {
      this.imgTip.visible = false;
    };
    RPMgr.setNode(this.imgWin, RPPathMgr.prePath(ForwardRank));
    this.imgTip.visible = false;
    // Refresh the ranking each minute while the main city is visible: other players' scores change, too.
    clock.loop(Minute, this, () => {
      if (this.visible && ViewMgr.it.isOnStreet)
        SocketMgr.it.quietly(() => void ActivityRankProxy.re.sendForwardRank());
    });
    this.update();
  }

  update(): void {
    const record = ActivityRankProxy.re.records.ongoing;
    this.visible = record?.isKnown === true && !!record.config && gameHooks.functionClosed(ForwardRank) === '';
    if (!this.visible) return;
    const { goods, lblName, lblRank, lblTime } = this;
    const { config, infos, rows } = record!;
    const [best] = forwardRankRows(rows.places, infos);
    lblRank.text = config!.name;
    lblName.text = best?.holder?.playerName ?? Language.w21;
    goods.setData(ItemUtils.design2itemList(best?.reward)[0]);
    countdown(lblTime, record!.activity.endTime, (left) => {
      lblTime.text = TimerUtils.leftTime(left, 'hh:mm:ss');
      if (left <= 0) this.visible = false;
    });
    this.showTip(record!);
  }

  /** Updates the tip about the next rank. Opens the tip if the player's rank or score has changed. */
  private showTip({ infos, myRankInfo, rows, score }: ForwardRankVO): void {
    const own = myRankInfo?.myRank ?? -1;
    const standing = `${own} ${score}`;
    const isNew = standing !== this.lastStanding;
    this.lastStanding = standing;
    const place = own > 0 ? own - 1 : rankCount(rows.places);
    const next = forwardRankRows(rows.places, infos)[place - 1];
    if (!next) return;
    if (isNew) this.imgTip.visible = true;
    const needed = next.holder ? longToNumber(next.holder.playerScore) : next.enterScore;
    const [prize] = ItemUtils.design2itemList(next.reward);
    // At least 1: if the scores are equal, the player has to overtake the player ahead.
    this.html.text = StringUtil.format(Language.w23, Math.max(1, needed - score), place, prize?.itemName ?? '');
  }
}
