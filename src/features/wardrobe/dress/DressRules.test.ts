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
  ['another top', [11, 41], [42], [11, 42]],
  ['a dress', [11, 41, 51], [61], [11, 61]],
  ['a top instead of a dress', [61, 11], [41], [11, 41]],
  ['several pieces that are also incompatible with each other', [41, 51], [61, 11, 42], [11, 42]],
])('takes off clothes that are incompatible with %s', (_, worn, added, outfit) => {
  expect(putOnPieces(worn, added, typeOf)).toEqual(outfit);
});

it.each([
  [[TOP], [BOTTOM, DRESS]],
  [[], [TOP, BOTTOM, DRESS]],
  [[DRESS], []],
  [[TOP, BOTTOM, HAIR], []],
])('lists the types of clothes that an outfit lacks if it only has the types %j', (worn, missing) => {
  expect(missingTypes(worn, '4_5#6')).toEqual(missing);
});

/** Selects the best outfit. Pieces are written as sub type and score: "6:50". */
const best = (mine: string[], shop: string[]) => {
  const of = (pieces: string[]) => (type: number) => pieces.filter((piece) => piece.startsWith(`${type}:`));
  const score = (piece: string): number => Number.parseInt(piece.slice(2), 10);
  return bestOutfit({ types: [HAIR, TOP, BOTTOM, DRESS], owned: of(mine), sold: of(shop), score });
};

it.each([
  ['prefers a dress to a top and bottom with the same score', ['4:30', '5:20', '6:50'], [], ['6:50'], []],
  ['prefers a top and bottom with a higher score than the dress', ['4:30', '5:20', '6:49'], [], ['4:30', '5:20'], []],
  ['leaves out pieces with a score of 0', ['1:0', '6:5', '6:5 too'], [], ['6:5'], []],
  [
    'suggests the last piece in the shop that is better than the owned one',
    ['1:10'],
    ['1:30', '1:20', '1:9'],
    ['1:10'],
    ['1:20'],
  ],
  ['suggests a piece for a sub type of which the player owns nothing', [], ['1:30', '1:1'], [], ['1:1']],
  [
    'suggests no dress that scores lower than the owned top and bottom',
    ['4:30', '5:30'],
    ['6:59'],
    ['4:30', '5:30'],
    [],
  ],
  [
    'suggests a dress that scores higher than the owned top and bottom',
    ['4:30', '5:30'],
    ['6:61'],
    ['4:30', '5:30'],
    ['6:61'],
  ],
])('selects the best outfit: %s', (_, mine, shop, owned, sold) => {
  expect(best(mine, shop)).toEqual([owned, sold]);
});
