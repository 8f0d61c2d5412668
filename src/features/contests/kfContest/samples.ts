/*
 * Provides arguments for opening the contest views with real data. Each entry is an async function
 * that loads a contest through its proxy before it returns the arguments, so the rankings are
 * requested before a view opens.
 */
import { ChatProxy } from '#features/people/chat/ChatProxy';
import { ChatChannel } from '#protocol/net';
import { KFChallengeGuildRankProxy } from './KFChallengeGuildRankProxy';
import { KFChallengeRankProxy } from './KFChallengeRankProxy';
import type { KfContestProxy } from './KfContestProxy';

/** Loads the rankings of a running contest and returns its activity id. */
async function contestOf(contests: KfContestProxy): Promise<string> {
  // Takes the first contest in the proxy's list, so at least one has to be running.
  const [activityId = ''] = contests.records.ids;
  await contests.sendRankListInfo(activityId);
  await contests.sendRankActivityInfo(activityId);
  return activityId;
}
const ofPeople = () => contestOf(KFChallengeRankProxy.re);
const ofGuilds = () => contestOf(KFChallengeGuildRankProxy.re);

const SERVER = 128;

export const sampleViewArguments = {
  KFChallengeRankDetailView: async () => [await ofPeople()],
  KFChallengeRankGuildDetailView: async () => [await ofGuilds()],
  // The second argument is the number of the ranking. The next entry opens the same view with
  // ranking 2, so its key needs a suffix to be unique.
  KFChallengeRankRankView: async () => [await ofPeople(), 1],
  'KFChallengeRankRankView:servers': async () => [await ofPeople(), 2],
  KFChallengeRankRankGuildView: async () => [await ofGuilds(), 1],
  KFChallengeRankGiftView: async () => [await ofPeople(), 1],
  KFChallengeRankGiftGuildView: async () => [await ofGuilds(), 1],
  KFChallengeRankShopView: async () => [await ofPeople()],
  KFChallengeRankGuildShopView: async () => [await ofGuilds()],
  KfChallengeRankServerView: async () => [await ofPeople(), SERVER],
  async KFChallengeRankChatView() {
    const activityId = await ofPeople();
    // The messages belong to `ChatProxy`, so loading the contest doesn't fetch them.
    await ChatProxy.re.sendGetChat(ChatChannel.kuaFuRankActivity, activityId);
    return [activityId];
  },
};
