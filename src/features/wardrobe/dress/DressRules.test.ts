import { expect, it } from 'vitest';
import { bestOutfit, missingTypes, putOnPieces, type SubType } from './DressRules';

const [HAIR, TOP, BOTTOM, DRESS] = [1, 4, 5, 6];
const WITHOUT: Readonly<Record<number, readonly number[]>> = {
  [TOP]: [DRESS],
  [BOTTOM]: [DRESS],
  [DRESS]: [TOP, BOTTOM],
};
/** In this test, the id of a piece is its sub type times 10, plus a number: 42 is a piece of sub type 4. */
const typeOf = (piece: number): SubType => {
  const refId = Math.floor(piece / 10);
  return { refId, incompatibleType: WITHOUT[refId] ?? [] } as unknown as SubType;
};

it.each([
  ['another one for the same place', [11, 41], [42], [11, 42]],
  ['a dress over both halves', [11, 41, 51], [61], [11, 61]],
  ['a top over a dress', [61, 11], [41], [11, 41]],
  ['several that clash among themselves', [41, 51], [61, 11, 42], [11, 42]],
])('replaces incompatible clothes with %s', (_, worn, added, outfit) => {
  expect(putOnPieces(worn, added, typeOf)).toEqual(outfit);
});

it.each([
  [[TOP], [BOTTOM, DRESS]],
  [[], [TOP, BOTTOM, DRESS]],
  [[DRESS], []],
  [[TOP, BOTTOM, HAIR], []],
])('lists the missing sub types for an outfit of %j', (worn, missing) => {
  expect(missingTypes(worn, '4_5#6')).toEqual(missing);
});

/** Selects the best outfit. Pieces are written as sub type and score: "6:50". */
const best = (mine: string[], shop: string[]) => {
  const of = (pieces: string[]) => (type: number) => pieces.filter((piece) => piece.startsWith(`${type}:`));
  const score = (piece: string): number => Number.parseInt(piece.slice(2), 10);
  return bestOutfit({ types: [HAIR, TOP, BOTTOM, DRESS], owned: of(mine), sold: of(shop), score });
};

it.each([
  ['keeps the dress when both halves are worth as much', ['4:30', '5:20', '6:50'], [], ['6:50'], []],
  ['prefers two better halves', ['4:30', '5:20', '6:49'], [], ['4:30', '5:20'], []],
  ['never picks what is worth nothing, and the first of equals', ['1:0', '6:5', '6:5 too'], [], ['6:5'], []],
  ['proposes the last better one of the shop', ['1:10'], ['1:30', '1:20', '1:9'], ['1:10'], ['1:20']],
  ['proposes anything where she has nothing', [], ['1:30', '1:1'], [], ['1:1']],
  ['proposes no dress that her two halves beat', ['4:30', '5:30'], ['6:59'], ['4:30', '5:30'], []],
  ['proposes a dress that beats them', ['4:30', '5:30'], ['6:61'], ['4:30', '5:30'], ['6:61']],
])('%s', (_, mine, shop, owned, sold) => {
  expect(best(mine, shop)).toEqual([owned, sold]);
});
