import { talentRef } from '#features/partners/talent/tables';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingStarNewTarget } from '#protocol/net';
import { createSeededRandom } from '#world/kit/chance';
import { suitOutfit, suitRows } from '#world/kit/clothes';
import { scoreOutfit } from '#world/kit/judge';
import { talentOf, talentsOf } from '#world/kit/partners';
import { weaknessOf } from '#world/kit/people';
import { loadRows } from '#world/kit/tables';
import type { Player } from '#world/Player';
import { findPartnerBonus, lineUpScore, matchingLabelCount } from '../NewStarRules';
import {
  buildingStarNewClothingStageRef,
  buildingStarNewConfigRef,
  buildingStarNewPlayRef,
  buildingStarNewStyleRef,
} from '../tables';
import { currentSeasonNumber, findWeek, type NewStarRound } from './newStarWeek';

/** Maximum number of backstage partners in an audition. */
export const MAX_LINE_UP_PARTNERS = loadRows(buildingStarNewConfigRef).get(1)!.partner;
const partners = loadRows(talentRef);

interface Backstage {
  readonly refId: number;
  readonly star: number;
}

/** Outfit and partners with which a player competes in the auditions, and their scores. */
export interface LineUp {
  readonly clothes: readonly number[];
  readonly partners: readonly Backstage[];
  readonly clothingScore: number;
  /** Bonus of all partners to the outfit's score, in hundredths of a percent: 300 means 3%. */
  readonly partnerPercent: number;
  readonly totalScore: number;
}

/** Script of the play in a season, which lasts one week. The scripts repeat in the same order. */
export function seasonScript({ rows }: NewStarRound, season: number) {
  const styles = rows(buildingStarNewStyleRef);
  return styles[(season - 1) % styles.length]!;
}

/** Acts of a play on one difficulty level. */
export const findActs = ({ rows }: NewStarRound, scriptId: number, difficulty: number) =>
  rows(buildingStarNewPlayRef).filter((stage) => stage.refId === scriptId && stage.difficulty === difficulty);

export const findContest = ({ rows }: NewStarRound, refId: number) =>
  rows(buildingStarNewClothingStageRef).find((contest) => contest.refId === refId)!;

/** Contest in the first act of a season's play. The auditions use the same scoring rules. */
export function auditionContest(run: NewStarRound, season: number) {
  const { scriptId } = seasonScript(run, season);
  const first = run.rows(buildingStarNewPlayRef).find((stage) => stage.refId === scriptId && stage.stageId === 1)!;
  return findContest(run, first.clothingStageRefId);
}

function additionOf(wanted: string, { refId, star }: Backstage): number {
  const { order, partnerLabel } = partners.get(refId)!;
  return findPartnerBonus(matchingLabelCount(wanted, partnerLabel), star, order)?.addition ?? 0;
}

function createLineUp(
  run: NewStarRound,
  season: number,
  clothes: readonly number[],
  backstage: readonly Backstage[],
): LineUp {
  const { partnerLables } = seasonScript(run, season);
  const additions = backstage.map((partner) => additionOf(partnerLables, partner));
  const clothingScore = clothes.length > 0 ? scoreOutfit(clothes, auditionContest(run, season)) : 0;
  return {
    clothes,
    partners: backstage,
    clothingScore,
    partnerPercent: additions.reduce((sum, one) => sum + one, 0),
    totalScore: lineUpScore(clothingScore, additions),
  };
}

const backstageOf = (player: Player, ids: readonly number[]): Backstage[] =>
  ids.map((refId) => ({ refId, star: talentOf(player, refId)?.star ?? 0 }));

/** Outfit and partners of a player or bot in the auditions of a season. */
export function lineUpOf(run: NewStarRound, one: Player, season = currentSeasonNumber(run)): LineUp {
  if (one.isNeighbour) return botLineUp(run, one, season);
  const week = findWeek(one, run, season);
  return createLineUp(run, season, week?.clothes ?? [], backstageOf(one, week?.partners ?? []));
}

/**
 * Chooses an outfit and partners for a bot. Stronger and luckier bots wear better outfits. Every bot uses its partners
 * with the highest bonuses.
 */
function botLineUp(run: NewStarRound, neighbour: Player, season: number): LineUp {
  const contest = auditionContest(run, season);
  const { partnerLables } = seasonScript(run, season);
  const best = suitRows
    .map((suit) => ({ suit, score: scoreOutfit(suit.clothingRefIds, contest) }))
    .sort((a, b) => b.score - a.score);
  const luck = createSeededRandom('line-up', neighbour.id, season)();
  const { suit } = best[Math.floor(((luck + weaknessOf(neighbour)) / 2) * best.length)]!;
  const friends = backstageOf(
    neighbour,
    talentsOf(neighbour).map(({ talentRefId }) => talentRefId!),
  ).sort((a, b) => additionOf(partnerLables, b) - additionOf(partnerLables, a));
  return createLineUp(run, season, suitOutfit(suit), friends.slice(0, MAX_LINE_UP_PARTNERS));
}

/** Creates the message that shows a player's outfit and partners to other players. */
export function lineUpMessage(person: Player, lineUp: LineUp): MessageBody<CmdBuildingStarNewTarget> {
  const { clothes, clothingScore, partners, totalScore } = lineUp;
  const { nickname: playerName, serverId } = person.record;
  return { playerName, serverId, clothingRefIds: [...clothes], partners: [...partners], clothingScore, totalScore };
}
