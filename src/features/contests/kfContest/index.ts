/*
 * Connects the cross-server contests to the game: proxies, entry view, badges, the reward display
 * after a gift charge, and a finder that turns an activity id into a link to the contest's main
 * view.
 */
import { contestFinders } from '#features/town/change/contestFinders';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { ViewMgr } from '#framework/view/ViewMgr';
import { showAnswerReward } from '#kit/reward/showReward';
import type { Feature } from '#platform/Feature';
import { CmdCode } from '#protocol/codes';
import { kfChallengeRankCtrl } from './badges';
import { KFChallengeGuildRankProxy } from './KFChallengeGuildRankProxy';
import { KFChallengeRankProxy } from './KFChallengeRankProxy';
import { hasKfContests, kfContestProxies } from './kfContestProxies';

/** Ranking contests between the players or guilds of several servers, with gift shops and a chat. */
export const kfContestFeature: Feature = {
  proxies: [KFChallengeRankProxy, KFChallengeGuildRankProxy],
  ways: { [eOpenRefId.kfChallengeRank]: 'DyRankActivityNewView' },
  badges: [kfChallengeRankCtrl],
  after: { [CmdCode.KfRankActivityGiftChargeBc]: showAnswerReward },
  plug() {
    contestFinders.push((activityId) => {
      // Checked on each call instead of once in `plug`, because the lock and the list of contests
      // change during play.
      if (!hasKfContests()) return undefined;
      const contests = kfContestProxies().find(({ records }) => records.ids.includes(activityId));
      const { name, title } = contests?.records.get(activityId)?.faces[0] ?? {};
      // The result is also undefined if the contest has no face row, or if its name or title is
      // empty.
      if (!contests || !name || !title) return undefined;
      return { name, title, open: () => ViewMgr.it.push(contests.views.detail, [activityId]) };
    });
  },
};
