import { CommonProxy } from '#data/player/CommonProxy';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { StringUtil } from '#framework/util/StringUtil';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SpokesmanShowViewUI } from '#ui/spokesman/SpokesmanShowView';
import { SpokesmanProxy } from '../SpokesmanProxy';
import { SpokesmanRewardRefMgr } from '../SpokesmanRefs';
import type { SpokesmanItem } from './item/SpokesmanItem';

/** Storage key for the time when the last announced spokesman was named. Prevents a second announcement. */
const ANNOUNCED_SETTLEMENT_KEY = 'SpokesmanPunch';

/** Shows the top seven players of the wealth ranking on the steps of a staircase. */
export class SpokesmanShowView extends view(SpokesmanShowViewUI, eOpenRefId.spokesman) {
  /** Counts the updates of the ranking. An update that is still loading figures stops when a newer one begins. */
  private lastUpdateId = 0;

  protected override listens(): EventHandlers {
    return {
      // Sent at midnight and after a new spokesman was named: the ranking may have changed.
      [CmdCode.SpokesmanInfo]: () => {
        this.showServers();
        void SpokesmanProxy.re.sendSpokesmanRank();
      },
      [CmdCode.SpokesmanHistory]: this.showPast,
      [CmdCode.SpokesmanRank]: () => void this.showRanking(),
      [CmdCode.SpokesmanSettlementBc]: this.tellOnce,
    };
  }

  private get places(): readonly SpokesmanItem[] {
    const { v1, v2, v3, v4, v5, v6, v7 } = this.ui;
    return [v1, v2, v3, v4, v5, v6, v7];
  }

  protected override onInitUI(): void {
    const { ui } = this;
    for (const [index, place] of this.places.entries()) {
      place.setScale(index + 1);
      place.reset();
    }
    ui.btnDetails.clickHandler = () => pushView(ui.btnDetails, 'SpokesmanPriView');
    ui.btnSee.clickHandler = () => pushView(ui.btnSee, 'InvestServerList', ['spokesman']);
    ui.imgRank1.clickHandler = () => pushView(ui.imgRank1, 'SpokesmanNowRankDialog');
    ui.imgLastRank.clickHandler = () => pushView(ui.imgLastRank, 'SpokesmanRankDialog');
    this.showPast();
    this.showServers();
    void SpokesmanProxy.re.sendSpokesmanRank();
    this.tellOnce();
  }

  /** Announces each new spokesman only once. */
  private tellOnce(): void {
    const time = longToNumber(SpokesmanProxy.re.lastHistoryVO?.time);
    if (time === 0 || CommonProxy.re.getJson(ANNOUNCED_SETTLEMENT_KEY, 0) === time) return;
    void CommonProxy.re.sendPlayerAppendInfoSave(ANNOUNCED_SETTLEMENT_KEY, `${time}`, true);
    ViewMgr.it.push('SpokesmanPunchDialog');
  }

  private showPast(): void {
    this.ui.imgLastRank.visible = SpokesmanProxy.re.historyVOs.length > 0;
  }

  private showServers(): void {
    const names = SpokesmanProxy.re.infoVO.getServerNames();
    this.ui.imgServer.visible = names.length > 0;
    this.ui.lblServer.text = names.join('、');
  }

  private async showRanking(): Promise<void> {
    const { playerInfo, myInfo } = SpokesmanProxy.re.rankVO;
    this.showOwn(myInfo?.rank ?? -1, longToNumber(myInfo?.score));
    const mine = ++this.lastUpdateId;
    // Update one figure after the other: each takes a while to load.
    for (const [index, place] of this.places.entries()) {
      const row = playerInfo[index];
      if (row) await place.setData(row);
      else place.reset();
      if (mine !== this.lastUpdateId || this.ui.destroyed) return;
    }
  }

  private showOwn(rank: number, score: number): void {
    const { lbRank, lbWealth, lbTime } = this.ui;
    const last = SpokesmanRewardRefMgr.it.getMaxLv();
    const isListed = rank > 0 && rank <= last;
    lbRank.text = isListed ? `${Language.p194}${rank}${Language.p195}` : StringUtil.format(Language.zz56, last);
    lbWealth.text = score;
    const { infoVO } = SpokesmanProxy.re;
    countdown(lbTime, infoVO.nextSettlementTime, () => {
      lbTime.text = infoVO.nextTime && `${Language.zz74}${infoVO.nextTime}`;
    });
  }
}
