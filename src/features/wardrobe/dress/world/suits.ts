import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdSuitLevelInfo } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { clothingRows, suitRows } from '#world/kit/clothes';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, items, ownedCount, resolveGoods } from '#world/kit/goods';
import { commonBonusProviders, recalculatePower } from '#world/kit/partners';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import type { SuitGrowth, SuitLevel, SuitStage } from '../SuitRules';
import {
  clothingAttributes,
  levelUpSuit,
  maxSuitLevel,
  suitGrowthAttributes,
  suitSkillsUpTo,
  suitStageRow,
} from '../SuitRules';
import * as tables from '../tables';
import { hasSuit } from './dress';

const FOOD: readonly number[] = [200067, 200068];

const levelRows = loadRows(tables.clothingSuitExpLevelRef);
const stageRows = loadRows(tables.clothingSuitExpStageRef);
const pieceValues = loadRows(tables.clothingAttrRef);
const suitValues = loadRows(tables.clothingSuitAttrRef);

const levelsOf = (suit: number): readonly SuitLevel[] => levelRows.by('refId', suitRows.get(suit)?.expLevelRefId ?? 0);
const stagesOf = (suit: number): readonly SuitStage[] => stageRows.by('refId', suit);

const growths = definePlayerState<Record<number, SuitGrowth>>('suits', () => ({}));
const NEW: SuitGrowth = { level: 0, stage: 0, curExp: 0 };

const growthOf = (player: Player, suit: number): SuitGrowth => growths(player)[suit] ?? NEW;
const suitsOf = (player: Player) => suitRows.filter(({ refId }) => hasSuit(player, refId));

/** Attributes that the player's clothes and suits add to each partner. */
function wardrobeAttributes(player: Player): AttributeTriple[] {
  const clothes = clothingRows.filter(({ refId }) => ownedCount(player, refId) > 0);
  return [
    ...clothes.flatMap(({ clothingAttrRefId }) => clothingAttributes(pieceValues.get(clothingAttrRefId, 0))),
    ...suitsOf(player).flatMap(({ refId }) => [
      ...clothingAttributes(suitValues.get(refId)),
      ...suitGrowthAttributes(growthOf(player, refId), levelsOf(refId), stagesOf(refId)),
    ]),
  ];
}
commonBonusProviders.push(wardrobeAttributes);

/** Suits that have stages. Computed only once, since `suitIncomeBonus` is called often. */
const suitsWithStages = suitRows.filter(({ refId }) => stagesOf(refId).length > 0);

/** Income bonus that the player's suits give to a shop, in ten-thousandths. */
export const suitIncomeBonus = (player: Player, shop: number): number =>
  suitsWithStages
    .filter(({ refId }) => hasSuit(player, refId))
    .flatMap(({ refId }) => suitSkillsUpTo(stagesOf(refId), growthOf(player, refId).stage))
    .reduce((sum, { building, ratio }) => sum + (building === 0 || building === shop ? ratio : 0), 0);

/** Returns the level and stage of a suit, which the caller may change. Throws a refusal if the suit is incomplete. */
function requireSuitGrowth(player: Player, suit: number): SuitGrowth {
  if (!hasSuit(player, suit)) throw new Refusal('集齐这一套才能升级');
  return (growths(player)[suit] ??= { ...NEW });
}

function finishUpgrade(player: Player, refId: number): { levelInfo: MessageBody<CmdSuitLevelInfo> } {
  const own = growthOf(player, refId);
  levelUpSuit(own, levelsOf(refId));
  recalculatePower(player);
  return { levelInfo: { refId, ...own } };
}

export const requestHandlers: Handlers = {
  [CmdCode.SuitLevelInfo]: (player) => ({
    levelInfo: Object.entries(growths(player)).map(([refId, own]) => ({ refId: Number(refId), ...own })),
  }),
  [CmdCode.SuitLevelUp]: (player, { refId, items: fed }) => {
    const own = requireSuitGrowth(player, refId);
    const food = fed.map(({ itemId, count }) => ({ id: itemId, count }));
    if (own.level >= maxSuitLevel(levelsOf(refId), own.stage)) throw new Refusal('先升阶才能继续升级');
    if (food.some(({ id }) => !FOOD.includes(id)) || !food.some(({ count }) => count > 0)) {
      throw new Refusal('这些不能用来升级');
    }
    deduct(player, food);
    own.curExp += food.reduce((sum, { id, count }) => sum + Number(items.get(id)!.effectValue) * count, 0);
    return finishUpgrade(player, refId);
  },
  [CmdCode.SuitStageUp]: (player, { refId }) => {
    const own = requireSuitGrowth(player, refId);
    const stages = stagesOf(refId);
    const cost = resolveGoods(suitStageRow(stages, own.stage)?.cost ?? '').slice(0, 1);
    if (suitStageRow(stages, own.stage + 1)?.stage !== own.stage + 1 || cost.length === 0) {
      throw new Refusal('已经是最高阶了');
    }
    deduct(player, cost);
    own.stage++;
    return finishUpgrade(player, refId);
  },
};

export function start(world: World): void {
  world.events.on('gained', (player, id, count) => {
    if (clothingRows.get(id) && ownedCount(player, id) === count) recalculatePower(player);
  });
}
