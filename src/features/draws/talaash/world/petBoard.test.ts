import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { CmdPetActivityRewardType, CmdRedPointType } from '#protocol/net';
import { DAY } from '#world/Clock';
import { grant, ownedCount } from '#world/kit/goods';
import { serverBadgesOf } from '#world/kit/redPoints';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const [KEY, DIAMONDS, BARGE_PLAN] = [200124, 100002, 200502];
const { Common, Row, Col } = CmdPetActivityRewardType;
const game = setUpPlayer();

it('pays the bonus of each full row and column of the pet board only once', async () => {
  const { player, client, clock } = game;
  clock.leap(23 * DAY);
  const activityId = '';
  const take = (refId: number, type = Common) =>
    client.send(CmdCode.PetActivityTakeReward, { activityId, refId, type });
  const buy = (refId: number) => client.send(CmdCode.PetActivityBuyGift, { activityId, refId, count: 1 });

  const isCalling = () => serverBadgesOf(player).find(({ type }) => type === CmdRedPointType.petActivity)!.show;

  await expect(take(-1)).rejects.toBeDefined();
  expect((await buy(1)).gifts).toMatchObject([{ refId: 1, buyCountDaily: 1 }]);
  await expect(buy(1)).rejects.toBeDefined();
  await expect(buy(4)).rejects.toBeDefined();
  expect(isCalling()).toBe(true);
  grant(player, [{ id: KEY, count: 6 }]);
  expect((await take(-1)).rewardVO.map(({ index }) => index)).toEqual([0, 1, 2, 3, 4, 5, 6]);
  await expect(take(2, Row)).rejects.toBeDefined();
  await expect(take(1, Col)).rejects.toBeDefined();
  expect(isCalling()).toBe(true);
  expect((await take(1, Row)).rowRewardRefId).toEqual([1]);
  expect(isCalling()).toBe(false);
  await expect(take(1, Row)).rejects.toBeDefined();

  grant(player, [
    { id: DIAMONDS, count: 300 },
    { id: KEY, count: 12 },
  ]);
  await buy(2);
  await expect(take(3)).rejects.toBeDefined();
  await take(19);
  const { rewardVO } = await take(-1);
  expect(new Set(rewardVO.map(({ refId }) => refId)).size).toBe(20);
  for (const row of [2, 3, 4, 5]) await take(row, Row);
  for (const column of [1, 2, 3]) await take(column, Col);
  expect(await take(4, Col)).toMatchObject({ round: 2, rewardVO: [], rowRewardRefId: [], colRewardRefId: [] });
  expect([ownedCount(player, KEY), ownedCount(player, BARGE_PLAN)]).toEqual([0, 25]);
});
