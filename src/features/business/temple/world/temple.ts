import type { AttributeTriple } from '#features/partners/fight/AttributeRules';
import { requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdFiveGodsInfo } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, RENOWN, resolveGoods } from '#world/kit/goods';
import { commonBonusProviders, recalculatePower } from '#world/kit/partners';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import { type GodBonus, godAttributes, rowOrLast, sumGodBonuses } from '../TempleRules';
import * as tables from '../tables';

const gods = loadRows(tables.fiveGodsRef);
const stageRows = loadRows(tables.fiveGodsStageRef);
const levelRows = loadRows(tables.fiveGodsLevelRef);
const skills = loadRows(tables.fiveGodsSkillRef);

const stagesOf = (god: number) => stageRows.filter(({ refId }) => refId === god);
const levelsOf = (god: number) => levelRows.filter(({ refId }) => refId === god);

interface God {
  level: number;
  stage: number;
}

interface Temple {
  /** Unlocked gods by id. */
  readonly gods: Record<number, God>;
  /** Highest player level for which the client was notified about gods that can be unlocked. */
  told: number;
}

const temple = definePlayerState<Temple>('temple', ({ record }) => ({ gods: {}, told: record.level }));

const unlockedGods = (player: Player): (readonly [id: number, god: God])[] =>
  Object.entries(temple(player).gods).map(([id, god]) => [Number(id), god]);

/** Bonus of the player's gods to the income of each shop. */
export const godBonusOf = (player: Player): GodBonus =>
  sumGodBonuses(unlockedGods(player).map(([id, { stage }]) => skills.get(id, stage)));

commonBonusProviders.push((player): AttributeTriple[] =>
  unlockedGods(player).flatMap(([id, { level, stage }]) =>
    godAttributes(rowOrLast(levelsOf(id), level), rowOrLast(stagesOf(id), stage - 1), level),
  ),
);

/** Player level from which a god can be unlocked for free; infinite for gods that are never free. */
const freeUnlockLevel = (god: number): number => gods.get(god)?.openCondition?.target ?? Number.POSITIVE_INFINITY;

function godVO(player: Player, refId: number): MessageBody<CmdFiveGodsInfo> {
  const own = temple(player).gods[refId];
  return {
    refId,
    unlock: own !== undefined,
    level: own?.level ?? 0,
    stage: own?.stage ?? 1,
    conditionUnlock: player.record.level >= freeUnlockLevel(refId),
  };
}

function requireGod(player: Player, refId: number): God {
  const god = temple(player).gods[refId];
  if (!god) throw new Refusal('还没有请来这位花神');
  return god;
}

function finishUpgrade(player: Player, refId: number): { info: MessageBody<CmdFiveGodsInfo> } {
  recalculatePower(player);
  return { info: godVO(player, refId) };
}

export const hasGod = (player: Player, refId: number): boolean => refId in temple(player).gods;

/** Unlocks the god of a pack that the player has bought. The god's usual condition and cost don't apply. */
export function unlockGod(player: Player, refId: number): void {
  temple(player).gods[refId] ??= { level: 0, stage: 1 };
  recalculatePower(player);
}

export const requestHandlers: Handlers = {
  [CmdCode.FiveGodsInfo]: (player) => ({ infos: gods.map(({ refId }) => godVO(player, refId)) }),
  [CmdCode.FiveGodsUnlock]: (player, { refId }) => {
    requireFeatureOpen(player, eOpenRefId.Temple);
    const god = gods.get(refId);
    if (!god) throw new Refusal('没有这位花神');
    const own = temple(player).gods;
    if (own[refId]) throw new Refusal('这位花神已经请来了');
    if (player.record.level < freeUnlockLevel(refId)) {
      if (!god.unlockCost) throw new Refusal('请神的条件还没有达成');
      deduct(player, resolveGoods(god.unlockCost).slice(0, 1));
    }
    own[refId] = { level: 0, stage: 1 };
    return finishUpgrade(player, refId);
  },
  [CmdCode.FiveGodsLevelUp]: (player, { refId }) => {
    const god = requireGod(player, refId);
    const cost = resolveGoods(levelsOf(refId)[god.level]?.stageLevelCost ?? '').slice(0, 1);
    if (cost.length === 0) throw new Refusal('已经供奉圆满了');
    if (god.level >= stagesOf(refId)[god.stage - 1]!.levelMax) throw new Refusal('先升阶才能继续供奉');
    deduct(player, cost);
    god.level++;
    return finishUpgrade(player, refId);
  },
  [CmdCode.FiveGodsStageUp]: (player, { refId }) => {
    const god = requireGod(player, refId);
    const cost = resolveGoods(stagesOf(refId)[god.stage - 1]?.stageUpCost ?? '').slice(0, 1);
    if (cost.length === 0) throw new Refusal('已经是最高阶了');
    deduct(player, cost);
    god.stage++;
    return finishUpgrade(player, refId);
  },
};

export function start(world: World): void {
  // Renown raises the player's level. Wait until the level is updated, then notify the client about gods that can be
  // unlocked now.
  world.events.on('gained', (player, id) => {
    if (id !== RENOWN) return;
    setImmediate(() => {
      const own = temple(player);
      const { level } = player.record;
      if (level <= own.told) return;
      const news = gods.filter(({ refId }) => freeUnlockLevel(refId) > own.told && freeUnlockLevel(refId) <= level);
      own.told = level;
      if (news.length > 0) {
        player.tell(CmdCode.FiveGodsConditionUnlockBc, { infos: news.map(({ refId }) => godVO(player, refId)) });
      }
    });
  });
}
