import { afterEach, expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { DAY } from '#world/Clock';
import { activityFiles, roundId } from '#world/kit/activity/files';
import { DIAMONDS, deduct, grant, RENOWN } from '#world/kit/goods';
import { recordAction } from '#world/kit/recordAction';
import { finishAllContent } from '#world/testing/finishAllContent';
import type { TestGame } from '#world/testing/setUpPlayer';
import { setUpPlayer } from '#world/testing/setUpPlayer';
import { LimitTimeActivityTypeEnum as kinds } from '../LimitRewardRules';

const game = setUpPlayer();
const DAYS = 'limitedDays';
const [PAINTER, POSTCARD, GOLD] = [106, 100052, 100005];

const file = activityFiles.get(DAYS)!;
afterEach(() => void activityFiles.set(DAYS, file));

const gift = ({ client }: TestGame) => client.send(CmdCode.GlobalTalentGift, { refId: PAINTER });
const buy = ({ client }: TestGame) => client.send(CmdCode.GlobalTalentBuyGiftStrength, { refId: PAINTER, count: 2 });
const cases: readonly [kind: keyof typeof kinds, act: (game: TestGame) => unknown, progress: number][] = [
  [
    'DIAMOND',
    ({ player }) =>
      deduct(player, [
        { id: DIAMONDS, count: 70 },
        { id: GOLD, count: 5 },
      ]),
    70,
  ],
  [
    'BROKEN_JADE',
    ({ player }) =>
      deduct(player, [
        { id: DIAMONDS, count: 70 },
        { id: GOLD, count: 5 },
      ]),
    5,
  ],
  ['LOVE', gift, 20],
  [
    'JUNSHANHUI',
    async (game) => {
      await buy(game);
      for (let i = 0; i < 5; i++) await gift(game);
    },
    1,
  ],
  ['GLOBAL_TALENT_BUY_STRENGTH', buy, 2],
];

it.each(cases)(
  'counts player actions as progress in limited-time activities of type %s',
  async (kind, act, progress) => {
    const { client, player, clock } = game;
    const type = [{ refId: kinds[kind] }];
    activityFiles.set(DAYS, { ...file, tables: { ...file.tables, dyLimitRewardActivityTypeRef: type } });
    grant(player, [
      { id: RENOWN, count: 12_000 },
      { id: DIAMONDS, count: 1000 },
      { id: GOLD, count: 1000 },
      { id: POSTCARD, count: 20 },
    ]);
    clock.leap(2 * DAY);
    await client.send(CmdCode.GlobalTalentList, {});
    await act(game);
    const { info } = await client.send(CmdCode.DyLimitRewardActivityInfo, { activityId: roundId(DAYS, 0)! });
    expect(Number(info!.progress)).toBe(progress);
  },
);

it("counts all income goals as reached if the player's shops can't grow any more", async () => {
  const { client, player, clock } = game;
  finishAllContent(player);
  clock.leap(2 * DAY);
  recordAction(player, 'login');
  const { refId } = await client.send(CmdCode.DyLimitRewardActivityReward, {
    activityId: roundId('limitedEarnings', 0)!,
  });
  expect(refId).toEqual([1, 2, 3, 4, 5]);
});
