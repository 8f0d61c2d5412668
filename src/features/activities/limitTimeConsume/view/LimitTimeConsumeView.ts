import { bindActivity, onActivityChange } from '#features/activities/activity/view/bindActivity';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { activityPage } from '#kit/activity/BaseActivityMediator';
import { formatDateRange } from '#kit/activity/formatDateRange';
import { pushView } from '#kit/view/tap';
import { CmdEnumActivityType } from '#protocol/net';
import { LimitTimeConsumeViewUI } from '#ui/limitTimeConsume/LimitTimeConsumeView';
import type { ConsumeContestApi } from '../ConsumeContest';
import { LimitTimeConsumeProxy } from '../LimitTimeConsumeProxy';
import { bindContestButtons, showContestBadges } from './doors';

const { LimitRankActivity } = CmdEnumActivityType;

/** Start page of a contest, with buttons for its ranking, shop, exchange and rewards. */
export class LimitTimeConsumeView extends activityPage(LimitTimeConsumeViewUI, LimitRankActivity)<string> {
  protected get contests(): ConsumeContestApi {
    return LimitTimeConsumeProxy.re.contests;
  }

  protected override getActivityId(): string {
    return this.args;
  }

  protected override listens(): EventHandlers {
    return onActivityChange(this.updateUI);
  }

  protected override onInitUI(): void {
    const { args: id, contests } = this;
    const { views } = contests;
    const activity = bindActivity(this, id);
    const contest = contests.get(id);
    if (!activity || !contest) return;
    const { btnEnter, imgGround, lbDesc, lbTime, titleName } = this.ui;
    titleName.text = contest.title;
    imgGround.skin = PathUtil.getBgJpg(contest.type.bg);
    lbDesc.text = contest.type.desc;
    lbTime.text = `${Language.p44} ${formatDateRange(activity.startTime, activity.endTime, ' - ')}`;
    btnEnter.clickHandler = () => pushView(btnEnter, views.rank, [id]);
    bindContestButtons(this.ui, contests, id, (itemId) => pushView(null, views.rank, [id, itemId]));
    void contests.ask(id);
    void contests.askRanks(id);
  }

  protected override updateUI(): void {
    const contest = this.contests.get(this.args);
    if (!contest) return;
    showContestBadges(this.ui, contest);
  }
}
