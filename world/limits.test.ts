import { beforeEach, expect, it } from 'vitest';
import { addCat } from '#features/business/luckyCat/world/cats';
import { CmdCode } from '#protocol/codes';
import { CmdRankType, CmdRemoteSystemRankType } from '#protocol/net';
import { DAY, MINUTE } from './Clock';
import { befriend } from './kit/friends';
import { botsOf } from './kit/people';
import { raidFactory, setUpRichPlayer } from './testing/setUpRichPlayer';
import { activityId, ask, inSequence, setFeatureState, type TestStep, tomorrow } from './testing/steps';

const PAINTER = 106;
const PROPOSAL = 100025;
const ROSE = 200127;
/** Type of a like for a friend's outfit in the fashion competition. */
const FRIEND_LIKE = 2;

/** Numbers of players who got a rose or a like. Each accepts only one rose and one like a day, so choose new ones. */
let [receivers, friends] = [0, 0];

/**
 * Requests that the server accepts only a limited number of times a day: this number, steps that prepare the player, and
 * the request.
 */
const LIMITS: Readonly<Record<string, readonly [times: number, ...steps: TestStep[]]>> = {
  'the salary of the grade': [1, ask(CmdCode.IdentityDailyReward)],
  'tea for a ranking': [1, ask(CmdCode.RankDailyReward, { type: CmdRankType.power })],
  'tea for a ranking of several servers': [
    1,
    ask(CmdCode.RemoteSystemRankDailyReward, { type: CmdRemoteSystemRankType.remote_power }),
  ],
  "the spokesman's blessing": [1, ask(CmdCode.SpokesmanWish)],
  'the daily oracle': [1, ask(CmdCode.BlessLottery, { type: 1 })],
  'the monthly sign-in': [1, ask(CmdCode.MonthSignIn, { type: 1 })],
  'the sign-in at the observatory': [1, ask(CmdCode.ObservatorySign, { activityId })],
  'watching a video for the god of luck': [10, ask(CmdCode.AdWatch)],
  'watching a video for diamonds': [
    3,
    inSequence(({ clock }) => clock.leap(10 * MINUTE), ask(CmdCode.AdRewardWatch, { refId: 1 })),
  ],
  "a lucky cat's daily gift": [
    1,
    ({ player }) => addCat(player, 1),
    ask(CmdCode.BuildingDailyReward, { buildingRefId: 1 }),
  ],
  "a weekly card's daily gift": [
    1,
    setFeatureState('weeklyCard', { 1: { endDay: 1e6, given: 0 } }),
    ask(CmdCode.WeeklyCardDailyReward, { refId: 1 }),
  ],
  'a prank of one kind': [
    3,
    ask(CmdCode.PrankOther, ({ player }) => ({ targetId: botsOf(player)[0]!.id, prankOptId: 5 })),
  ],
  'a flower for the same player': [
    1,
    ask(CmdCode.BuildingFlowerSend, ({ player }) => ({
      playerId: botsOf(player)[9]!.id,
      buildingId: 1,
      flowerId: ROSE,
      count: 1,
    })),
  ],
  'roses for different players': [
    10,
    ask(CmdCode.BuildingFlowerSend, ({ player }) => ({
      playerId: botsOf(player)[receivers++]!.id,
      buildingId: 1,
      flowerId: ROSE,
      count: 1,
    })),
  ],
  // Each partner can take part in only three raids a day, so reset their count before each raid.
  'raids on factories': [5, inSequence(setFeatureState('superFactory', { tired: {} }), raidFactory)],
  "likes for friends' outfits": [
    9,
    ({ clock }) => clock.leap(DAY),
    ask(CmdCode.FashionCompetitionLike, ({ player }) => {
      const friend = botsOf(player)[friends++]!;
      befriend(player, friend);
      return { type: FRIEND_LIKE, targetId: friend.id };
    }),
  ],
  'guild advertising': [
    3,
    ask(CmdCode.GuildExit),
    ask(CmdCode.GuildCreate, { badgeRefId: 1, name: '杏花会', declaration: '一起赏花', autoApply: true }),
    ask(CmdCode.GuildRecruit),
  ],
  'guild construction': [1, ask(CmdCode.GuildConstruct, { refId: 2 })],
  'a gift for a friend in another city': [3, ask(CmdCode.GlobalTalentGift, { refId: PAINTER })],
  'buying more gifts for this friend': [7, ask(CmdCode.GlobalTalentBuyGiftStrength, { refId: PAINTER, count: 1 })],
  'buying business proposals': [7, ask(CmdCode.VipBuyModuleChallengeCount, { itemRefId: PROPOSAL, count: 1 })],
  'buying questions at the observatory': [2, ask(CmdCode.ObservatoryAstrologyBuyCount, { activityId, count: 1 })],
  'new goods in a shop': [18, ask(CmdCode.ShopRefresh, { shopId: 22 })],
};

/** Requests that the server accepts only a limited number of times in total or in a round of an activity. */
const LASTING_LIMITS: Readonly<Record<string, readonly [times: number, request: TestStep]>> = {
  'places for outfits': [5, ask(CmdCode.ClothingUnlockIndex)],
  'more power for raids on factories': [20, ask(CmdCode.SuperFactoryAddAtk)],
  'stamina for auditions': [5, ask(CmdCode.BuildingStarBuyVit)],
  'more power for plunders at the feast': [4, ask(CmdCode.ReceptionStrengtheningBuyCount, { activityId })],
  'a pack with a refund': [1, ask(CmdCode.ZeroBuy, { refId: 1 })],
};

const game = setUpRichPlayer(beforeEach);

async function useUp(times: number, request: TestStep): Promise<void> {
  for (let i = 0; i < times; i++) await request(game);
  await expect(request(game)).rejects.toBeDefined();
}

it.each(Object.entries(LIMITS))('limits %s for each day', async (_, [times, ...steps]) => {
  const request = steps.pop()!;
  for (const step of steps) await step(game);
  await useUp(times, request);
  await tomorrow(game);
  await useUp(times, request);
});

it.each(Object.entries(LASTING_LIMITS))('limits %s for longer than a day', async (_, [times, request]) => {
  await useUp(times, request);
  await tomorrow(game);
  await useUp(0, request);
});
