/*
 * Judges auditions for theatre roles, ranks them against other players and bots, and offers the
 * role to a player who places high enough. A request first passes the checks; then the outfit is
 * scored, the attempt is saved, and the rank is computed from the saved attempts. Success replaces
 * an earlier offer from the same audition and schedules a message, which later requests repeat
 * while the offer is open. Ranks aren't stored: they are computed again from each player's latest
 * attempt and from bots whose outfits are fixed by a seed.
 */
import { CmdCode } from '#protocol/codes';
import type { MessageBody } from '#protocol/message';
import type { CmdBuildingStarAuditionInfo } from '#protocol/net';
import { type Handlers, Refusal } from '#world/handlers';
import { sumScores } from '#world/kit/acts';
import { createSeededRandom } from '#world/kit/chance';
import { suitOutfit, suitRows } from '#world/kit/clothes';
import { ownedCount } from '#world/kit/goods';
import { judgePlayerOutfit, scoreOutfit } from '#world/kit/judge';
import { botsOf, publicProfile } from '#world/kit/people';
import { recordAction } from '#world/kit/recordAction';
import { loadRows } from '#world/kit/tables';
import { defineDelayedCall } from '#world/kit/timeline';
import type { Player } from '#world/Player';
import { seasonAuditions, ZI_MING } from '../BuildingStarRules';
import { buildingStarPlayDifficultyRef } from '../tables';
import { popularityStateOf } from './popularity';
import { type Cast, castOf, castVO, newCast, type TroupeRound, type Tryout, troupe } from './troupeSeason';

const roles = loadRows(buildingStarPlayDifficultyRef);
/**
 * Delay in milliseconds between a successful audition and the message with the offer.
 */
const OFFERED_WITHIN = 10_000;

const RIVALS = 12;

/**
 * An attempt is found by both ids together, because one audition has several roles.
 */
type AuditionRole = Pick<Tryout, 'auditionId' | 'difficultyRefId'>;

/**
 * Gives players and bots the same form, so that they can be sorted in one list.
 */
interface Candidate {
  readonly player: Player;
  readonly score: number;
  readonly clothes: readonly number[];
}

/** Bots that compete with the player for a theatre role. Larger roles attract stronger bots with better outfits. */
function botCandidates({ activityId, player }: TroupeRound, difficultyRefId: number): Candidate[] {
  const { difficulty, clothingStageRefId } = roles.get(difficultyRefId)!;
  const neighbours = botsOf(player);
  // Moves a window of 12 bots along the list. With 40 neighbours it starts at 28 for difficulty 1,
  // at 14 for difficulty 2 and at 0 for difficulty 3. The calculation expects at least 12
  // neighbours.
  const from = Math.round(((3 - difficulty) * (neighbours.length - RIVALS)) / 2);
  // Difficulty 1 takes suits of order 2 and 3; difficulty 3 takes those of order 4 and 5.
  const fine = suitRows.filter(({ order }) => order === difficulty + 1 || order === difficulty + 2);
  return neighbours.slice(from, from + RIVALS).map((neighbour) => {
    // The seed combines the bot, the season's activity and the role, so a bot wears the same suit
    // whenever the ranking is computed. With plain random numbers, ranks would change between
    // requests.
    const clothes = suitOutfit(
      fine[Math.floor(createSeededRandom(neighbour.id, activityId, difficultyRefId)() * fine.length)]!,
    );
    return { player: neighbour, clothes, score: scoreOutfit(clothes, clothingStageRefId) };
  });
}

/** Candidates for a theatre role, best score first. Leaves out candidates below the minimum score. */
function candidatesFor(run: TroupeRound, role: AuditionRole): Candidate[] {
  const { player } = run;
  const { minPassScore } = roles.get(role.difficultyRefId)!;
  // Only players of the same server compete with each other.
  const played = player.world.played
    .filter(({ record }) => record.serverId === player.record.serverId)
    .flatMap((one) => {
      // The player's own entry comes from the given run, so an attempt just saved there counts.
      // Others may have no run and are then left out.
      const own = one === player ? run : troupe.runs(one)[0];
      const tryout = own && tryoutFor(own, role);
      // The empty array removes the player from the list, which is how a score below the minimum
      // leads to rank 0.
      return tryout && tryout.score >= minPassScore ? { ...tryout, player: one } : [];
    });
  // The sort is stable, so players come before bots that have the same score.
  return [...played, ...botCandidates(run, role.difficultyRefId)].sort((a, b) => b.score - a.score);
}

/**
 * The latest attempt counts, not the best one: 1782 followed by 360 is ranked as 360.
 */
const tryoutFor = ({ own }: TroupeRound, role: AuditionRole): Tryout | undefined =>
  own.tryouts.findLast((one) => one.auditionId === role.auditionId && one.difficultyRefId === role.difficultyRefId);

/** The player's rank in the audition for a role; 0 if the player hasn't auditioned or the score was too low. */
const auditionRank = (run: TroupeRound, role: AuditionRole): number =>
  candidatesFor(run, role).findIndex(({ player }) => player === run.player) + 1;

/** Roles in an audition. The audition has the same id as its play. */
const rolesOf = (auditionId: number) => roles.by('type', auditionId);

function auditionInfo(run: TroupeRound, auditionId: number): MessageBody<CmdBuildingStarAuditionInfo> {
  // Takes the latest attempt for whichever role of the audition, while the ranks below are looked
  // up role by role.
  const last = run.own.tryouts.findLast((one) => one.auditionId === auditionId);
  return {
    playInfo: rolesOf(auditionId).map(({ refId: difficultyRefId }) => ({
      difficultyRefId,
      isAttend: tryoutFor(run, { auditionId, difficultyRefId }) !== undefined,
      myRank: auditionRank(run, { auditionId, difficultyRefId }),
    })),
    ...(last && { lastRecord: { score: last.score } }),
  };
}

/** Whether the player has already signed for a role of this audition or declined it. */
function isDecided(run: TroupeRound, auditionId: number): boolean {
  const cast = castOf(run, auditionId);
  // An unanswered offer isn't a decision, so the player may audition again and replace it.
  return !!cast && (cast.isSign || cast.isGiveUp);
}

function requireAuditionAllowed(run: TroupeRound, auditionId: number, difficultyRefId: number): void {
  const { own, player, startTime } = run;
  const now = player.world.clock.now();
  const window = seasonAuditions(startTime).find(({ refId }) => refId === auditionId);
  // The first and the last moment of the window both count as open.
  if (!window || now < window.start || now > window.end) throw new Refusal('这场试镜不在进行中');
  // A contract blocks the auditions of other plays as well. The check of the decision below also
  // covers a play that is finished or was declined.
  if (own.signed) throw new Refusal('合约在身，演完这一场再来试镜');
  // The role must belong to this audition. Later steps read its row without a check, so an unknown
  // id has to stop here.
  const role = rolesOf(auditionId).find(({ refId }) => refId === difficultyRefId);
  if (!role) throw new Refusal('这场试镜没有这个角色');
  if (isDecided(run, auditionId)) throw new Refusal('这出戏已经有了结果，等下一场试镜吧');
  if (ownedCount(player, ZI_MING) < role.needPopularity) throw new Refusal('名气还不够');
}

/**
 * Saves an audition. Offers the role to the player if score and rank are high enough. The offer replaces an earlier one
 * from the same audition.
 */
function saveAudition(run: TroupeRound, tryout: Tryout): Cast | undefined {
  const { auditionId, difficultyRefId } = tryout;
  const { own, player } = run;
  // Saved before the ranking, which reads the saved attempts and would otherwise miss this one.
  own.tryouts.push(tryout);
  const place = auditionRank(run, tryout);
  // Rank 0 stands for a score that is too low. The result is then the cast of an earlier attempt,
  // if there is one, so a worse attempt doesn't cancel an open offer.
  if (!place || place > roles.get(difficultyRefId)!.maxRank) return castOf(run, auditionId);
  const cast = newCast(auditionId, difficultyRefId);
  const { casts } = own;
  // Changes the array in place. The filter runs before `splice` empties the array. A new role for
  // audition 1 turns casts for auditions 1 and 2 into 2 and 1, so a search from the end finds the
  // newest offer first.
  casts.splice(0, casts.length, ...casts.filter((one) => one.auditionId !== auditionId), cast);
  offer(player, { auditionId }, OFFERED_WITHIN);
  return cast;
}

/** Sends the last role offer to the client again if the player has neither accepted nor declined the offer. */
export function sendRoleOffer(run: TroupeRound | undefined): void {
  // Nothing is sent outside the season or while the player has a contract, even if another offer
  // is still open.
  const cast = run?.isOngoing && !run.own.signed && run.own.casts.findLast((one) => !one.isSign && !one.isGiveUp);
  if (!run || !cast) return;
  const { auditionId, difficultyRefId } = cast;
  run.player.tell(CmdCode.BuildingStarAuditionResultBc, { auditionId, difficultyRefId });
}

/**
 * The run is looked up when the call is due, and its last open offer is sent, whatever the id
 * says. If the player has answered in the meantime, nothing is sent.
 */
const offer = defineDelayedCall('troupeOffer', (player, _: { readonly auditionId: number }) =>
  sendRoleOffer(troupe.runs(player)[0]),
);

export const requestHandlers: Handlers = {
  [CmdCode.BuildingStarAuditionInfo]: troupe.always((_, { auditionId }, run) => {
    sendRoleOffer(run);
    const info = auditionInfo(run, auditionId);
    // After the player has accepted or declined a role, send no roles: the server refuses further auditions.
    return { auditionInfo: isDecided(run, auditionId) ? { ...info, playInfo: [] } : info };
  }),
  [CmdCode.BuildingStarAuditionStart]: troupe.play((player, request, run) => {
    const { auditionId, difficultyRefId, clothingRefId: clothes } = request;
    requireAuditionAllowed(run, auditionId, difficultyRefId);
    // Judged before saving, so an error here leaves no attempt behind.
    const info = judgePlayerOutfit(player, clothes, roles.get(difficultyRefId)!.clothingStageRefId);
    const cast = saveAudition(run, { auditionId, difficultyRefId, clothes, score: sumScores(info) });
    // Failed auditions are recorded too and advance the player's tasks. A missing star count is
    // recorded as 0.
    recordAction(player, 'contest', 1, info.star ?? 0);
    recordAction(player, 'audition');
    // Built after saving, so the ranks in the reply include this attempt.
    return { difficultyRefId, auditionInfo: auditionInfo(run, auditionId), castInfo: castVO(cast), info };
  }),
  [CmdCode.BuildingStarAuditionRank]: troupe.always((_, role, run) => {
    // Must come first, because the list of candidates reads the role's row without a check.
    if (!rolesOf(role.auditionId).some(({ refId }) => refId === role.difficultyRefId))
      throw new Refusal('这场试镜没有这个角色');
    const all = candidatesFor(run, role);
    return {
      rankInfos: all.map(({ player: one, score: playerScore, clothes }) => {
        // The card supplies the general profile, and the fields below add the audition result. The
        // outfit is sent as ids joined with `#`, such as 501101#502101.
        const card = publicProfile(one);
        return {
          ...card,
          playerName: card.nickname,
          playerScore,
          extInfo: clothes.join('#'),
          popularityLevel: popularityStateOf(one).level,
        };
      }),
      myRank: { myRank: auditionRank(run, role), myScore: tryoutFor(run, role)?.score ?? 0 },
    };
  }),
};
