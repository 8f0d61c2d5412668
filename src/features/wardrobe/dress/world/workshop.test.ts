import { expect, it } from 'vitest';
import { CmdCode } from '#protocol/codes';
import { grant, ownedCount } from '#world/kit/goods';
import { setUpPlayer } from '#world/testing/setUpPlayer';

const [CAP, SHOES] = [10901, 10902];
const [DRAWING, THREAD, RENOWN] = [211201, 200067, 100004];
const PIECE = 502109;

const game = setUpPlayer();
const make = (refId: number) => game.client.send(CmdCode.DesignWorkShopMakeClothes, { refId });

it('makes the pieces of an unlocked workshop suit in order, each only once', async () => {
  const { player, client } = game;
  Object.assign(player.record.items, { [DRAWING]: 5, [THREAD]: 100 });
  await expect(make(CAP)).rejects.toBeDefined();
  const told = client.next(CmdCode.DesignWorkShopSuitInfoChangeBc);
  grant(player, [{ id: RENOWN, count: 9000 }]);
  expect((await told).suitInfos).toMatchObject([{ suitRefId: 109, unlock: true }]);
  await expect(make(SHOES)).rejects.toBeDefined();
  expect((await make(CAP)).suitInfo).toMatchObject({ makeRefIds: [CAP] });
  await expect(make(CAP)).rejects.toBeDefined();
  expect([PIECE, DRAWING, THREAD].map((id) => ownedCount(player, id))).toEqual([1, 4, 80]);
});
