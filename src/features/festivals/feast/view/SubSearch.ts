import { GlobalData } from '#data/player/GlobalData';
import { RPMgr } from '#data/redpoint/RPMgr';
import { clock } from '#engine/Clock';
import type { Node } from '#engine/Node';
import { tween } from '#engine/Tween';
import { onActivityChange, showActivityTime } from '#features/activities/activity/view/bindActivity';
import { serverName } from '#features/contests/rank/serverName';
import { Minute, Second } from '#framework/constants';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { PathUtil } from '#framework/util/PathUtil';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { BaseTabMediator } from '#framework/view/BaseTabMediator';
import { ViewMgr } from '#framework/view/ViewMgr';
import { view } from '#framework/view/view';
import { pushView, submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { SubSearchUI } from '#ui/feast/SubSearch';
import { RPFeastCtrl } from '../badges';
import { FeastProxy } from '../FeastProxy';
import { CHOICE, HELP } from '../FeastRules';
import { confirmPurchase } from './confirmPurchase';
import { runDuringFeast } from './runDuringFeast';

const FLIGHT_MS = 1000;

/** Tab for the guests at the door, with the buttons for rankings, rewards, shop and negotiations. */
export class SubSearch extends view(SubSearchUI, eOpenRefId.Feast, BaseTabMediator) {
  /** Earliest server time to retry a failed request for the number of searches. */
  private retryAfter = 0;

  protected override listens(): EventHandlers {
    return {
      ...onActivityChange(this.updateUI),
      [CmdCode.ReceptionEventSearch]: () => ViewMgr.it.push('FeastAniDialog', () => this.enter()),
      [NotifyName.FeastBattle]: this.fly,
    };
  }

  protected override onInitUI(): void {
    const { btnAdd, btnInfo, btnRank, btnRankReward, btnReward, btnSearch, btnShop } = this.ui;
    btnSearch.clickHandler = () => this.search();
    btnAdd.clickHandler = () => this.buy();
    btnRank.on('click', this, () => pushView(btnRank, 'FeastRank'));
    btnRankReward.on('click', this, () => pushView(btnRankReward, 'FeastRankReward'));
    btnReward.on('click', this, () => pushView(btnReward, 'FeastReward'));
    btnShop.on('click', this, () => runDuringFeast(() => pushView(btnShop, 'FeastShop')));
    btnInfo.on('click', this, () => runDuringFeast(() => pushView(btnInfo, 'InfoDialog')));
    const worn: readonly (readonly [Node, string])[] = [
      [btnSearch, 'event'],
      [btnReward, 'infoReward'],
      [btnInfo, 'info'],
      [btnRankReward, 'rankReward'],
      [btnShop, 'shop'],
    ];
    for (const [control, name] of worn) RPMgr.setNode(control, RPFeastCtrl.path('event', name));
    clock.loop(Second, this, this.onSecond);
  }

  protected override updateUI(): void {
    const { re } = FeastProxy;
    const { lbServers, timeLine } = this.ui;
    const servers = re.getServerIds();
    lbServers.text = servers.length > 1 ? `${Language.p995}${servers.map(serverName).join('，')}` : '';
    if (re.info) showActivityTime(timeLine, re.info);
    this.tick();
  }

  private tick(): void {
    const { re } = FeastProxy;
    const { boxCount, boxRecover, boxWaiting, btnSearch, lbCount, lbRecover, lbWaiting } = this.ui;
    const { searchCountMax = 0 } = re.getConfigRef() ?? {};
    const isRunning = re.getTime() > 0;
    btnSearch.gray = !isRunning;
    boxCount.visible = isRunning;
    lbCount.text = `${re.getCount()}/${searchCountMax}`;
    boxRecover.visible = re.getSearchTime() > 0;
    lbRecover.text = TimerUtils.leftTime(Math.max(0, timeToNextSearch()));
    const waiting = countNewNegotiations();
    boxWaiting.visible = waiting > 0;
    lbWaiting.text = `${waiting}`;
  }

  /**
   * Requests the number of searches when the next search is due. Not part of `updateUI`: every response runs
   * `updateUI`, so a response that came too early would trigger the next request at once.
   */
  private onSecond(): void {
    const { re } = FeastProxy;
    const now = TimerUtils.serverTime;
    this.tick();
    if (now < this.retryAfter || re.getTime() <= 0 || re.getSearchTime() <= 0 || timeToNextSearch() >= 0) return;
    const rest = (): void => {
      this.retryAfter = now + Minute;
    };
    SocketMgr.it.quietly(() => void re.sendReceptionInfo().catch(rest));
  }

  private search(): void {
    const { re } = FeastProxy;
    if (re.getTime() <= 0) gameHooks.showTips(Language.p510);
    else if (re.getCount() === 0) gameHooks.showTips(Language.feastNoSearches);
    else if (!this.enter()) void submit(this.ui.btnSearch, re.sendReceptionEventSearch);
  }

  /** Opens the dialog for the guest at the door. Returns false if no guest is waiting. */
  private enter(): boolean {
    const { re } = FeastProxy;
    const type = re.getEventRef(re.getEventId())?.type;
    if (type === CHOICE) ViewMgr.it.push('EventSelect');
    else if (type === HELP) ViewMgr.it.push('EventHelp');
    else if (re.getEventId() && re.getNegotiave()) ViewMgr.it.push('EventBattle');
    else return false;
    return true;
  }

  private buy(): void {
    const { re } = FeastProxy;
    const next = re.getSearchCountRef(re.getBuyCount() + 1);
    const question = StringUtil.format(Language.w140, next?.search);
    void confirmPurchase(this.ui.btnAdd, next, question, re.sendReceptionBuySearchCount);
  }

  /** Animates a postponed guest, who flies to the button of the negotiation list. */
  private fly(): void {
    const { boxStage, btnInfo, imgFly } = this.ui;
    const row = FeastProxy.re.getNegotiaveRef(FeastProxy.re.getNegotiave()?.refId ?? 0);
    const target = boxStage.globalToLocal(btnInfo.centre());
    imgFly.skin = row ? PathUtil.getPaintingHeadBase(row.imgTalentBg) : '';
    imgFly.pos(boxStage.width / 2, boxStage.height / 2).scale(1);
    imgFly.visible = true;
    tween(imgFly, { ...target, scaleX: 0, scaleY: 0 }, FLIGHT_MS);
  }
}

/** Milliseconds until the player gets another search for guests. */
const timeToNextSearch = (): number => {
  const { searchCD = 0 } = FeastProxy.re.getConfigRef() ?? {};
  return FeastProxy.re.getSearchTime() + searchCD * Minute - TimerUtils.serverTime;
};

/** Number of open negotiations that the player hasn't joined yet. */
function countNewNegotiations(): number {
  const { re } = FeastProxy;
  const others = re.getGuilds().filter(({ player }) => player?.playerId !== GlobalData.player.playerId);
  return [...re.getSelf(), ...others].filter((one) => !one.joinCount && re.isTalkOpen(one)).length;
}
