import {
  type ContestStage,
  judgeOutfit,
  missingTypes,
  type Piece,
  putOnPieces,
} from '#features/wardrobe/dress/DressRules';
import { clothingStageRef, clothingTypeRef } from '#features/wardrobe/dress/tables';
import type { MessageBody } from '#protocol/message';
import type { CmdClothingStageBattleInfo } from '#protocol/net';
import { Refusal } from '../handlers';
import type { Player } from '../Player';
import { clothingRows } from './clothes';
import { constantText } from './constants';
import { ownedCount } from './goods';
import { loadRows } from './tables';

const types = loadRows(clothingTypeRef);
const stages = loadRows(clothingStageRef);

const typeOf = (piece: number) => types.get(clothingRows.get(piece)?.typeRefId ?? 0);

/** Refuses the request if the player doesn't own all of the clothes, or if the clothes can't be worn together. */
export function requireOwnedOutfit(player: Player, clothes: readonly number[]): void {
  if (clothes.some((piece) => ownedCount(player, piece) === 0)) throw new Refusal('这件衣裳还不是你的');
  requireWearable(clothes);
}

/** Refuses the request if the clothes can't be worn together, are unknown, or lack a required type. */
export function requireWearable(clothes: readonly number[]): void {
  if (!clothes.every((piece) => clothingRows.get(piece))) throw new Refusal('梅街上没有这样的衣裳');
  if (putOnPieces([], clothes, typeOf).length < clothes.length) throw new Refusal('这几件衣裳不能一起穿');
  const worn = clothes.map((piece) => clothingRows.get(piece)!.typeRefId);
  if (missingTypes(worn, constantText('CLOTHING_BASE_TYPE_ID')).length > 0) throw new Refusal('这样可出不了门');
}

/** Design-table row of a contest, or the id of the row. An unknown id stands for the first contest. */
type ContestOrId = ContestStage | number;

/** Rates the player's outfit for a contest. Refuses the request if the player can't wear these clothes. */
export function judgePlayerOutfit(
  player: Player,
  clothes: readonly number[],
  stage: ContestOrId,
): MessageBody<CmdClothingStageBattleInfo> {
  requireOwnedOutfit(player, clothes);
  const { star, scoreInfo } = rateOutfit(clothes, stage);
  return { star, scoreInfo: [...scoreInfo], look: { clothingRefId: [...clothes] } };
}

/** Total score of an outfit in a contest. Doesn't check whether a player owns the clothes. */
export const scoreOutfit = (clothes: readonly number[], stage: ContestOrId): number =>
  rateOutfit(clothes, stage).scoreInfo.reduce((sum, { score }) => sum + score, 0);

function rateOutfit(clothes: readonly number[], stage: ContestOrId) {
  const outfit: Piece[] = clothes.flatMap((piece) => clothingRows.get(piece) ?? []);
  return judgeOutfit(outfit, typeof stage === 'number' ? (stages.get(stage) ?? stages[0]!) : stage);
}
