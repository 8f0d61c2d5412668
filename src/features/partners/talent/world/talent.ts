import { playerLevelRef } from '#data/ref/tables/tables';
import { isFeatureOpen, requireFeatureOpen } from '#features/town/funcOpen/world/levels';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import { CmdItemType, CmdRankType, type CmdTalentInfoVO } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { companionIds, releaseCompanions } from '#world/kit/companions';
import { definePlayerState } from '#world/kit/defineState';
import { deduct, grant, items, ownedCount, refund, resolveGoods } from '#world/kit/goods';
import { dailyGrowthOf, rankingMeasures } from '#world/kit/measures';
import {
  addPartner,
  createPartner,
  highestPower,
  lineUpOf,
  maxLineUpSize,
  powerOf,
  powerOfAllPartners,
  recalculatePower,
  redeemPartnerTokens,
  talentOf,
  talentsOf,
  trainingItems,
  unlockAureoles,
} from '#world/kit/partners';
import { defineRankingBoard } from '#world/kit/ranks';
import { exhaustedActions, pastActionCounts, recordAction } from '#world/kit/recordAction';
import { resetDaily } from '#world/kit/resetDaily';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import type { World } from '#world/world';
import * as skills from '../SkillRules';
import * as rules from '../TalentRules';
import { findTrainingLimits, GOLD, type Talent, TRAINABLE_ATTRIBUTES } from '../TalentRules';
import { talentRef, talentStarMapRef, talentTrainingRef } from '../tables';

const FIRST_GOLD = 500;
const FIRST_PARTNER = 101;
const HIGHEST_ORDER = 5;

/** Avatars that the player gets together with a partner, by partner id. */
const PARTNER_AVATARS: Readonly<Record<number, number>> = {
  101: 110002,
  102: 110003,
  103: 110004,
  105: 110008,
  106: 110005,
  107: 110007,
  108: 110006,
};

const people = loadRows(talentRef);
const playerLevels = loadRows(playerLevelRef);
const bands = loadRows(talentTrainingRef);
const maps = loadRows(talentStarMapRef);

const resets = definePlayerState<{ day: number; talents: number[] }>('talentResets', () => ({ day: -1, talents: [] }));

const resetsToday = (player: Player): number[] => resetDaily(resets(player), player.world, { talents: [] }).talents;

function requirePartner(player: Player, id: number): Talent {
  const talent = talentOf(player, id);
  if (!talent) throw new Refusal('还没有这位伙伴');
  return talent;
}

/** Grade of a partner: the initial grade, raised by each complete star map. */
function gradeOf({ talentRefId, proficiencyLevel }: Talent): number {
  const current = rules.starMapPoint(proficiencyLevel! + 1)?.starMap ?? Number.POSITIVE_INFINITY;
  return maps
    .filter(({ refId }) => refId < current)
    .reduce((sum, { addQualification }) => sum + addQualification, people.get(talentRefId!)!.qualification);
}

/** State of a partner for messages to the client, including power, vehicle and pet. */
const infoOf = (player: Player, talent: Talent): MessageBody<CmdTalentInfoVO> => ({
  ...talent,
  qualification: gradeOf(talent),
  ...companionIds(player, talent.talentRefId!),
  power: powerOf(player, talent.talentRefId!),
});

/** Recalculates the power of all partners, and creates the response to a request that changed a partner. */
function updatedTalentInfo(player: Player, talent: Talent): { talentInfo: MessageBody<CmdTalentInfoVO> } {
  recalculatePower(player);
  return { talentInfo: infoOf(player, talent) };
}

const trained = (talent: Talent, type: number): number =>
  Number(talent.trainingInfo?.find(({ attr }) => attr === type)?.value ?? 0);

function remainingTraining(talent: Talent, type: number): number {
  const grade = people.get(talent.talentRefId!)!.qualification;
  const column = TRAINABLE_ATTRIBUTES.find(([attribute]) => attribute === type)?.[1];
  return column
    ? findTrainingLimits(
        bands.filter(({ qualification }) => qualification === grade),
        talent.level!,
        grade,
      )[column] - trained(talent, type)
    : 0;
}

function train(talent: Talent, type: number, value: number): void {
  const others = (talent.trainingInfo ?? []).filter(({ attr }) => attr !== type);
  talent.trainingInfo = [...others, { attr: type, value: trained(talent, type) + value }];
}

function finishTraining(player: Player, { talentRefId, trainingInfo }: Talent, itemCount: number): void {
  recordAction(player, 'training', itemCount, talentRefId!);
  recalculatePower(player);
  // Send the new training values after the message that removes the used items from the client's bag. The partner's
  // page then checks which items can still be used.
  setImmediate(() => player.tell(CmdCode.TalentTrainingUpdateBc, { talentRefId, trainingInfo }));
}

const effectOf = (item: number): readonly [type: number, points: number] => {
  const [type = 0, points = 0] = (items.get(item)?.effectValue ?? '').split('_').map(Number);
  return [type, points];
};

/** Trains a partner with items. Refuses the request if the items would exceed the attribute's training limit. */
export function trainPartner(player: Player, item: number, count: number, id: number): void {
  const talent = requirePartner(player, id);
  const [type, points] = effectOf(item);
  if (points * count > remainingTraining(talent, type)) throw new Refusal('这项历练已经到顶了');
  train(talent, type, points * count);
  finishTraining(player, talent, count);
}

/** Uses as many training items as the partner's training limits allow, starting with the weakest items. */
function trainAtOnce(player: Player, talent: Talent): void {
  const used = [...trainingItems]
    .sort((a, b) => effectOf(a.refId)[1] - effectOf(b.refId)[1])
    .flatMap(({ refId }) => {
      const [type, points] = effectOf(refId);
      const count = Math.min(ownedCount(player, refId), Math.floor(remainingTraining(talent, type) / points));
      if (count <= 0) return [];
      train(talent, type, points * count);
      return { id: refId, count };
    });
  if (used.length === 0) throw new Refusal('没有可用的历练道具');
  deduct(player, used);
  for (const { id, count } of used) recordAction(player, 'useItem', count, id);
  finishTraining(
    player,
    talent,
    used.reduce((sum, { count }) => sum + count, 0),
  );
}

export const requestHandlers: Handlers = {
  [CmdCode.TalentList]: (player) => {
    recalculatePower(player);
    return { talentInfo: talentsOf(player).map((talent) => infoOf(player, talent)) };
  },
  [CmdCode.TalentResetInfo]: (player) => ({ talentRefId: resetsToday(player) }),
  [CmdCode.TalentLevelUp]: (player, { talentRefId: id, targetLevel }) => {
    const talent = requirePartner(player, id);
    const { growingType, maxLevel } = people.get(id)!;
    const level = talent.level!;
    const target = Math.min(targetLevel, maxLevel, playerLevels.get(player.record.level)?.maxTalentLevel ?? 0);
    if (!(target > level)) throw new Refusal('伙伴暂时不能再升级了');
    deduct(player, [{ id: GOLD, count: rules.totalLevelCost(growingType, level, target) }]);
    talent.level = target;
    unlockAureoles(talent);
    recordAction(player, 'talentLevel', target - level, id);
    return updatedTalentInfo(player, talent);
  },
  [CmdCode.TalentStarUp]: (player, { talentRefId: id }) => {
    const talent = requirePartner(player, id);
    const row = people.get(id)!;
    const next = rules.starStep(row.starLvId, talent.starRefId! + 1);
    if (!next) throw new Refusal('已经满星了');
    deduct(player, [rules.starCost(talent)!]);
    talent.starRefId = next.lv;
    talent.star = next.star;
    recordAction(player, 'talentStar', 1, id);
    return updatedTalentInfo(player, talent);
  },
  [CmdCode.TalentSkillLevelUp]: (player, { talentRefId: id, skillType }) => {
    const talent = requirePartner(player, id);
    const skill = talent.skillInfos?.find((one) => one.skillType === skillType);
    const cost = resolveGoods(skills.skillRow(id, skillType, skill?.level ?? 0)?.cost ?? '');
    if (!skill || cost.length === 0 || skill.level! >= skills.maxSkillLevel(talent, skillType)) {
      throw new Refusal('这项技能暂时不能再升级了');
    }
    deduct(player, cost);
    skill.level!++;
    recordAction(player, 'talentSkill', 1, id);
    recalculatePower(player);
    return { talentRefId: id, skillType, level: skill.level };
  },
  [CmdCode.TalentOnBattle]: (player, { talentRefId: id, onBattle }) => {
    const talent = requirePartner(player, id);
    const there = talentsOf(player).filter((one) => one.onBattle).length;
    requireFeatureOpen(player, eOpenRefId.talentFormation);
    if (onBattle && !talent.onBattle && there >= maxLineUpSize(player)) throw new Refusal('阵容已经满了');
    if (!onBattle && talent.onBattle && there <= 1) throw new Refusal('阵容里至少要留一位伙伴');
    if (onBattle && !talent.onBattle) recordAction(player, 'lineUp', 1, id);
    talent.onBattle = onBattle;
    return updatedTalentInfo(player, talent);
  },
  [CmdCode.TalentReset]: (player, { talentRefId: id }) => {
    const talent = requirePartner(player, id);
    if (talent.onBattle) throw new Refusal('先让伙伴离开阵容');
    const paid = rules.resetRefund(talent);
    if (paid.length === 0) throw new Refusal('没有可以返还的东西');
    const { star, starRefId, bookLevel, buildingRefId } = talent;
    Object.assign(talent, createPartner(id), { star, starRefId, bookLevel, buildingRefId });
    resetsToday(player).push(id);
    const pet = releaseCompanions(player, id);
    const reward = refund(player, paid);
    return { ...updatedTalentInfo(player, talent), reward, pet };
  },
  [CmdCode.TalentBookLevelUp]: (player, { talentRefId: id }) => {
    const talent = requirePartner(player, id);
    if (talent.bookLevel! >= talent.star!) throw new Refusal('先给伙伴升星');
    talent.bookLevel!++;
    recordAction(player, 'talentBook', 1, id);
    recalculatePower(player);
    return { talentRefId: id, bookLevel: talent.bookLevel };
  },
  [CmdCode.TalentProficiencyLevelUp]: (player, { talentRefId: id }) => {
    const talent = requirePartner(player, id);
    const point = rules.starMapPoint(talent.proficiencyLevel! + 1);
    const map = maps.get(point?.starMap ?? 0);
    if (!point || !map || map.unlockStar > talent.star!) throw new Refusal('潜能暂时不能再提升了');
    deduct(player, rules.starMapPointCost(talent, point));
    talent.proficiencyLevel = point.level;
    if (rules.starMapPoint(point.level + 1)?.starMap !== point.starMap) {
      const { order } = people.get(id)!;
      talent.order = Math.min(HIGHEST_ORDER, Math.max(order, talent.order!) + 1);
    }
    recalculatePower(player);
    const { proficiencyLevel, order } = talent;
    return { talentRefId: id, qualification: gradeOf(talent), proficiencyLevel, order };
  },
  [CmdCode.TalentAureoleLevelUp]: (player, { talentRefId: id, refId }) => {
    const talent = requirePartner(player, id);
    const own = talent.aureole?.find((one) => one.refId === refId);
    const cost = resolveGoods(rules.aureoleCost(id, refId, own?.level ?? 0));
    if (!own || cost.length === 0) throw new Refusal('这道光环不能再提升了');
    deduct(player, cost);
    own.level!++;
    unlockAureoles(talent);
    recalculatePower(player);
    return { talentRefId: id, aureole: talent.aureole };
  },
  [CmdCode.TalentOnceTraining]: (player, { talentRefId }) => {
    trainAtOnce(player, requirePartner(player, talentRefId));
    return { talentRefId };
  },
};

defineRankingBoard(CmdRankType.power, (player) => powerOf(player));
rankingMeasures.set('power', {
  now: highestPower,
  daily: (player) => powerOfAllPartners(player) * dailyGrowthOf(player),
});

const sumOf = (player: Player, only: number, count: (talent: Talent) => number | null | undefined): number =>
  talentsOf(player)
    .filter(({ talentRefId }) => !only || talentRefId === only)
    .reduce((sum, talent) => sum + (count(talent) ?? 0), 0);
pastActionCounts
  .set('partner', (player, only) => sumOf(player, only, () => 1))
  .set('talentBook', (player, only) => sumOf(player, only, ({ bookLevel }) => bookLevel! + 1))
  .set('talentLevel', (player, only) => sumOf(player, only, ({ level }) => level))
  .set('talentStar', (player, only) => sumOf(player, only, ({ starRefId }) => starRefId))
  .set('lineUp', (player, only) => sumOf(player, only, ({ onBattle }) => (onBattle ? 1 : 0)))
  .set('talentSkill', (player, only) =>
    sumOf(player, only, ({ skillInfos = [] }) => skillInfos!.reduce((sum, { level }) => sum + level! - 1, 0)),
  );
const hasAllStars = ({ starRefId, talentRefId }: Talent): boolean =>
  !rules.starStep(people.get(talentRefId!)!.starLvId, starRefId! + 1);
const hasLearnt = (talent: Talent): boolean =>
  !!talent.skillInfos?.every(({ level, skillType }) => level! >= skills.maxSkillLevel(talent, skillType!));
exhaustedActions
  .set('talentLevel', (player) =>
    talentsOf(player).every(({ level, talentRefId }) => level! >= people.get(talentRefId!)!.maxLevel),
  )
  .set('talentStar', (player) => talentsOf(player).every(hasAllStars))
  // Tasks for adding partners to the line-up are complete when no more partners can be added. Otherwise, players would
  // have to remove a partner and add the same one again.
  .set('lineUp', (player) => lineUpOf(player).length >= Math.min(maxLineUpSize(player), talentsOf(player).length))
  // Partners without all stars may still upgrade skills later: stars raise the maximum skill level.
  .set('talentSkill', (player) => talentsOf(player).every((talent) => hasAllStars(talent) && hasLearnt(talent)));

/** Gives the player the first partner as soon as partners are unlocked, with ingots for upgrades. */
function giveFirstPartner(player: Player): void {
  if (!isFeatureOpen(player, eOpenRefId.talent) || talentOf(player, FIRST_PARTNER)) return;
  // Delay the partner's introduction, so that the dialogs about the player's new level open first.
  if (!addPartner(player, FIRST_PARTNER, (tell) => setImmediate(() => setImmediate(tell)))) return;
  grant(player, [{ id: GOLD, count: FIRST_GOLD }]);
}

export function start(world: World): void {
  const refresh = (player: Player): void => {
    giveFirstPartner(player);
    redeemPartnerTokens(player);
  };
  world.events.on('entered', refresh);
  world.events.on('gained', (player, id) => {
    if (items.get(id)?.type === CmdItemType.talentFragment) redeemPartnerTokens(player, id);
    else if (id !== GOLD && items.get(id)?.type === CmdItemType.playerAttr) giveFirstPartner(player);
  });
  world.events.on('happened', (player, what, _, id) => {
    const head = PARTNER_AVATARS[id];
    if (what === 'partner' && head) grant(player, [{ id: head, count: 1 }]);
  });
  world.events.on('card', (player, card) => {
    card.power = powerOf(player);
  });
}
