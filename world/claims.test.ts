import { expect, it } from 'vitest';
import { addCat } from '#features/business/luckyCat/world/cats';
import { CmdCode } from '#protocol/codes';
import { CmdItemVO } from '#protocol/net';
import { setUpRichPlayer } from './testing/setUpRichPlayer';
import { simulatePayment } from './testing/simulatePayment';
import { activityId, ask, setFeatureState, type TestStep } from './testing/steps';

const CAT = 212073;
const PAINTER = 106;

const pay =
  (productId: number): TestStep =>
  ({ player }) =>
    simulatePayment(player, productId);

/** Rewards that players can claim once. The last step claims the reward, the steps before it make this possible. */
const CLAIMS: Readonly<Record<string, readonly TestStep[]>> = {
  // Once for each player
  'the sign-in of the first days': [
    setFeatureState('sevenDaySign', { taken: [] }),
    ask(CmdCode.SevenDaySign, { refId: 1 }),
  ],
  'the gift for opening the mini game': [ask(CmdCode.WxReward, { rewardId: 1 })],
  'an earnings target': [setFeatureState('street', { earned: 10_000 }), ask(CmdCode.DollarRewardTake)],
  'a VIP pack': [ask(CmdCode.VipBuyGift, { vipRefId: 1 })],
  'a pack with a refund': [ask(CmdCode.ZeroBuy, { refId: 1 })],
  'the refund of a pack': [
    setFeatureState('zeroBuy', { 1: { refId: 1, buyTime: 0, receivedReturnReward: false, dailyRewardDays: [] } }),
    ask(CmdCode.ZeroBuyReturnReward, { refId: 1 }),
  ],
  'a friendship level in another city': [
    ask(CmdCode.GlobalTalentBuyGiftStrength, { refId: PAINTER, count: 2 }),
    ...Array.from({ length: 5 }, () => ask(CmdCode.GlobalTalentGift, { refId: PAINTER })),
    ask(CmdCode.GlobalTalentLevelReward, { refId: PAINTER, level: 2 }),
  ],
  "a pet's first arrival": [ask(CmdCode.PetGift, { refId: CAT })],
  'a complete outfit': [ask(CmdCode.ClothingSuitReward, { refId: 104 })],
  'a level at the theatre': [
    setFeatureState('popularity', { level: 5 }),
    ask(CmdCode.BuildingStarLevelReward, { levelRewardRefId: 5 }),
  ],
  'a successful deal': [
    setFeatureState('bargain', { stars: { 2: 5 }, claimed: [] }),
    ask(CmdCode.BargainProgressReward, { refId: 1 }),
  ],
  'a finished story chapter': [
    setFeatureState('story', { boxes: [104] }),
    ask(CmdCode.MainTakePassReward, { stageRefId: 104 }),
  ],
  'the bells of a lucky cat': [
    ({ player }) => void addCat(player, 1).bells.push(1),
    ask(CmdCode.BuildingBellReward, { buildingRefId: 1 }),
  ],
  'likes for other outfits': [
    setFeatureState('fashionLikes', { given: 10 }),
    ask(CmdCode.FashionCompetitionLikeReward),
  ],
  'watched videos': [ask(CmdCode.AdWatch), ask(CmdCode.AdWatch), ask(CmdCode.AdGetReward, { countRefId: 2 })],

  // Contests and activities
  "a contest winner's advice": [ask(CmdCode.DynamicBanquetTakeReward, { index: 1 })],
  'a pair of scrolls': [ask(CmdCode.SpringFestivalScrollsReward, { activityId, refId: 1 })],
  "today's red packet of the spring festival": [ask(CmdCode.SpringFestivalRedPackReward, { activityId, refId: 2 })],
  'a piece of the payment puzzle': [pay(6), ask(CmdCode.PayPuzzleTaskReward, { activityId, tab: 1, taskRefId: 1 })],
  'the login gift of the magpie festival': [ask(CmdCode.DoubleSeventhFestivalLoginReward, { activityId, refId: 2 })],
  'a level of the season pass': [ask(CmdCode.DynamicEasyPassTakeLevelReward, { activityId, level: 1 })],
  'the bonus of a lucky egg': [
    ask(CmdCode.DyRechargeEggLottery, { activityId }),
    pay(6),
    ask(CmdCode.DyRechargeEggTake, { activityId }),
  ],
  'answering the questionnaire': [
    ask(CmdCode.QuestionCommit, { activityId, answer: [{ questionId: 1, options: [1] }] }),
    ask(CmdCode.QuestionTakeReward, { activityId }),
  ],
  'the login gift of the fair': [ask(CmdCode.CyclicityActivityTakeLoginReward, { activityId, days: 1 })],
};

const game = setUpRichPlayer();

/** Adds up the goods that a response lists anywhere, by item id. */
function goodsIn(response: unknown, sum: Record<number, number> = {}): Record<number, number> {
  if (response instanceof CmdItemVO) sum[response.itemRefId] = (sum[response.itemRefId] ?? 0) + Number(response.count);
  else if (typeof response === 'object') for (const value of Object.values(response ?? {})) goodsIn(value, sum);
  return sum;
}

it.each(Object.entries(CLAIMS))('grants the reward for %s only once', async (_, steps) => {
  const claim = steps.at(-1)!;
  for (const step of steps.slice(0, -1)) await step(game);
  const gained: Record<number, number> = {};
  const gain = (who: unknown, id: number, count: number): void => {
    if (who === game.player) gained[id] = (gained[id] ?? 0) + count;
  };
  game.world.events.on('gained', gain);
  const announced = goodsIn(await claim(game));
  await expect(claim(game)).rejects.toBeDefined();
  game.world.events.off('gained', gain);
  expect(Object.keys(gained)).not.toEqual([]);
  expect(announced).toEqual(gained);
});

/** Claims that need a preparation. The test's player has reached the first earnings target from the start. */
const EARNED = Object.entries(CLAIMS).filter(([name, steps]) => steps.length > 1 && name !== 'an earnings target');

it.each(EARNED)('refuses the reward for %s before it is earned', async (_, steps) => {
  await expect(steps.at(-1)!(game)).rejects.toBeDefined();
});
