import { RPMgr } from '#data/redpoint/RPMgr';
import { type Listens, on } from '#framework/facade/Bodies';
import { DynamicActivityNames } from '#framework/facade/DynamicActivityNames';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { daysOf } from '#kit/activity/daysOf';
import { open } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { CmdEnumActivityType } from '#protocol/net';
import { LimitTimeConsumeViewUI } from '#ui/limitTimeConsume/LimitTimeConsumeView';
import { activityView } from '../../activity/view/activityView';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';

const { LimitRankActivity } = CmdEnumActivityType;

/** What a contest is about, with the ways to its shop, its board and its rewards. */
export class LimitTimeConsumeView extends activityPage(LimitTimeConsumeViewUI, LimitRankActivity)<string> {
  protected override getActivityId(): string {
    return this.args;
  }

  protected override listens(): Listens {
    const { LimitRankActivityInfo, LimitRankActivityRankInfo, LimitRankActivityBuy } = CmdCode;
    const news = [LimitRankActivityInfo, LimitRankActivityRankInfo, LimitRankActivityBuy] as const;
    return { ...on(news, this.updateUI), [DynamicActivityNames.ACTIVITY_REWARDING]: () => this.updateUI() };
  }

  protected override onInitUI(): void {
    const id = this.args;
    const activity = activityView(this, id);
    const contest = LimitTimeConsumeProxy.re.getInfo(id);
    if (!activity || !contest) return;
    const { btnEnter, btnExchange, btnRank, btnShop, imgGround, lbDesc, lbTime, titleName } = this.ui;
    titleName.text = contest.type.title;
    imgGround.skin = PathUtil.getBgJpg(contest.type.bg);
    lbDesc.text = contest.type.desc;
    lbTime.text = `${Language.p44} ${daysOf(activity.startTime, activity.endTime, ' - ')}`;
    btnEnter.clickHandler = () => open(btnEnter, 'LimitTimeConsumeRankView', [id]);
    btnExchange.on('click', this, () => open(btnExchange, 'LimitTimeConsumeExchangeDialog', id));
    btnRank.on('click', this, () => open(btnRank, 'LimitTimeConsumeRankRewardDialog', id));
    btnShop.on('click', this, () => {
      if (contest.isOver) gameHooks.showTips(Language.p510);
      else open(btnShop, 'LimitTimeConsumeShopDialog', [id]);
    });
    void LimitTimeConsumeProxy.re.sendLimitRankActivityInfo(id);
    void LimitTimeConsumeProxy.re.sendLimitRankActivityRankInfo(id);
  }

  protected override updateUI(): void {
    const { btnRank, btnShop, timeLine } = this.ui;
    const contest = LimitTimeConsumeProxy.re.getInfo(this.args);
    if (!contest) return;
    if (contest.isOver) timeLine.lbWhat.text = Language.t7;
    RPMgr.setIcon(contest.canClaim, btnRank);
    RPMgr.setIcon(contest.sellsForMoney, btnShop);
  }
}
