import type { Node } from '#engine/Node';
import { activityNews, activityView } from '#features/activities/activity/view/activityView';
import type { Listens } from '#framework/facade/Bodies';
import { Language } from '#framework/Language';
import { BaseActivityMediator } from '#kit/activity/BaseActivityMediator';
import type { TimeLine } from '#kit/cell/TimeLine';
import type { CmdEnumActivityType } from '#protocol/net';
import type { Contest } from '../contest';
import { KFChallengeRankProxy } from '../KFChallengeRankProxy';
import type { KfContestProxy } from '../KfContestProxy';

/** A view of one contest between servers, by its id. It is drawn anew after each piece of news, and closes with the contest. */
export abstract class KfContestPage<U extends Node & { readonly timeLine?: TimeLine }> extends BaseActivityMediator<
  U,
  readonly [activityId: string, ...more: unknown[]]
> {
  /** Those of its kind: of players, unless a view is for guilds. */
  protected get contests(): KfContestProxy {
    return KFChallengeRankProxy.re;
  }

  protected override getActivityType(): CmdEnumActivityType {
    return this.contests.records.type;
  }
  protected override getActivityId(): string {
    return this.args[0];
  }

  protected override listens(): Listens {
    return activityNews(this.updateUI);
  }

  protected override onInitUI(): void {
    const contest = activityView(this, this.getActivityId(), Language.p510) && this.contest;
    if (contest) this.begin(contest);
  }

  protected override updateUI(): void {
    const { contest } = this;
    if (contest) this.show(contest);
  }

  private get contest(): Contest | undefined {
    return this.contests.records.get(this.getActivityId());
  }

  /** Once, when it opens. */
  protected abstract begin(contest: Contest): void;
  protected abstract show(contest: Contest): void;
}
