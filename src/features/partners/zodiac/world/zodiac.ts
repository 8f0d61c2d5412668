import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, resolveGoods } from '#world/kit/goods';
import { commonBonusProviders, recalculatePower } from '#world/kit/partners';
import { pastActionCounts, recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { zodiacCountryRef, zodiacPointRef } from '../tables';
import { ZodiacRules } from '../ZodiacRules';

const constellations = loadRows(zodiacCountryRef);
const points = loadRows(zodiacPointRef);

/** Level of each star, by the ids of its constellation and of the star. */
type StarLevels = Record<number, Record<number, number>>;
const starLevelsOf = definePlayerState<StarLevels>('zodiac', () => ({}));

const rulesOf = (player: Player): ZodiacRules =>
  new ZodiacRules((constellation, point) => starLevelsOf(player)[constellation]?.[point] ?? 0);

commonBonusProviders.push((player) => rulesOf(player).allEffects());

pastActionCounts.set('zodiac', (player, only) =>
  Object.entries(starLevelsOf(player))
    .filter(([refId]) => !only || Number(refId) === only)
    .flatMap(([, levels]) => Object.values(levels))
    .reduce((sum, level) => sum + level, 0),
);

export const requestHandlers: Handlers = {
  [CmdCode.ZodiacInfo]: (player) => ({
    list: Object.entries(starLevelsOf(player)).map(([refId, levels]) => ({
      refId: Number(refId),
      points: Object.entries(levels).map(([pointRefId, level]) => ({ pointRefId: Number(pointRefId), level })),
    })),
  }),
  [CmdCode.ZodiacPointLevelUp]: (player, { refId, pointRefId }) => {
    requireFeatureOpen(player, eOpenRefId.Zodiac);
    const point = points.get(refId, pointRefId);
    const rules = rulesOf(player);
    if (!point) throw new Refusal('没有这颗星');
    if (rules.missing(constellations.get(refId)!.zodiacId) > 0) throw new Refusal('这座星宫还没有升起');
    if (!rules.isReached(point)) throw new Refusal('先点亮前面的星');
    const cost = resolveGoods(rules.cost(point));
    if (cost.length === 0) throw new Refusal('这颗星已经最亮了');
    deduct(player, cost);
    const levels = (starLevelsOf(player)[refId] ??= {});
    const level = (levels[pointRefId] ?? 0) + 1;
    levels[pointRefId] = level;
    recordAction(player, 'zodiac', 1, refId);
    recalculatePower(player);
    return { refId, pointRefId, level };
  },
};
