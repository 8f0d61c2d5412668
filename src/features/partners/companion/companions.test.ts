import { expect, it } from 'vitest';
import { CmdPetInfoVO } from '#protocol/net';
import { Companions, nextInCycle } from './companions';

const [LI, SHEN] = [101, 102];

const garage = () => {
  const all = new Companions<{ uniqueId: number | bigint; talentRefId: number; level: number }>();
  all.fill([1, 2].map((uniqueId) => ({ uniqueId, talentRefId: 0, level: 0 })));
  const carried = new Map<number, number>();
  const hand = (talent: number, id: number, isGiven = true) =>
    all.hand(talent, id, isGiven, (who, what) => void carried.set(who, Number(what)));
  return { all, carried, hand, owners: () => all.all.map(({ talentRefId }) => talentRefId) };
};

it('keeps one partner per vehicle and one vehicle per partner', () => {
  const { hand, carried, owners } = garage();
  hand(LI, 1);
  hand(SHEN, 1);
  expect([owners(), carried.get(LI), carried.get(SHEN)]).toEqual([[SHEN, 0], 0, 1]);
  hand(SHEN, 2);
  expect([owners(), carried.get(SHEN)]).toEqual([[0, SHEN], 2]);
  hand(SHEN, 2, false);
  expect([owners(), carried.get(SHEN)]).toEqual([[0, 0], 0]);
});

it('updates known vehicles in place when the list is loaded again', () => {
  const { all } = garage();
  const held = all.get(1n)!;
  all.fill([
    { uniqueId: 3, talentRefId: 0, level: 0 },
    { uniqueId: 1n, talentRefId: LI, level: 7 },
  ]);
  expect([all.get(1) === held, held.level, all.get(2), all.of(LI)]).toEqual([true, 7, null, held]);
  expect([1, -1].map((step) => nextInCycle(all.all, held, step).uniqueId)).toEqual([3, 3]);
});

it("resets a pet's fields to their defaults if a new message leaves them out", () => {
  const all = new Companions<CmdPetInfoVO>();
  for (const news of [{ talentRefId: LI, level: 7 }, {}]) all.fill([new CmdPetInfoVO({ uniqueId: 1, ...news })]);
  expect(all.all).toMatchObject([{ uniqueId: 1, talentRefId: 0, level: 0 }]);
});
