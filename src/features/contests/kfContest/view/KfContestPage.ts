import type { Node } from '#engine/Node';
import type { ActivityRecords } from '#features/activities/activity/ActivityRecords';
import { ActivityRecordPage } from '#features/activities/activity/view/ActivityRecordPage';
import type { TimeLine } from '#kit/cell/TimeLine';
import type { KfContest } from '../contest';
import { KFChallengeRankProxy } from '../KFChallengeRankProxy';
import type { KfContestProxy } from '../KfContestProxy';

/** Base class for the views of a cross-server contest. Views are opened with the activity id as first argument. */
export abstract class KfContestPage<U extends Node & { readonly timeLine?: TimeLine }> extends ActivityRecordPage<U> {
  /** Proxy of the contest. Views of guild contests override this. */
  protected get contests(): KfContestProxy {
    return KFChallengeRankProxy.re;
  }
  protected get records(): ActivityRecords<KfContest> {
    return this.contests.records;
  }

  protected override getActivityId(): string {
    return this.args[0];
  }

  protected abstract override begin(contest: KfContest): void;
  protected abstract override show(contest: KfContest): void;
}
