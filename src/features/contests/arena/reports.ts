import type { ArenaChallengeHistoryVO } from './ArenaPlayerVO';

/** Outcome of an arena challenge: `attack…` if the player started the challenge, `defense…` if the opponent did. */
export enum eArenaType {
  attackVictory = 1,
  attackFail = 2,
  defenseVictory = 3,
  defenseFail = 4,
}

/** Labels for the result of a challenge: attack or defence, won or lost. */
export const ArenaImgCountry: Readonly<Record<eArenaType, string>> = {
  [eArenaType.attackVictory]: 'ui/arena/attackVictory.png',
  [eArenaType.attackFail]: 'ui/arena/attackFail.png',
  [eArenaType.defenseVictory]: 'ui/arena/defenseVictory.png',
  [eArenaType.defenseFail]: 'ui/arena/defenseFail.png',
};

/** Arrows for the result of a challenge: up after a victory, down after a defeat. */
export const ArenaArrowImgCountry: Readonly<Record<eArenaType, string>> = {
  [eArenaType.attackVictory]: 'ui/arena/rise.png',
  [eArenaType.attackFail]: 'ui/arena/fall.png',
  [eArenaType.defenseVictory]: 'ui/arena/rise.png',
  [eArenaType.defenseFail]: 'ui/arena/fall.png',
};

/** Result of a challenge for the player, who was the attacker (`isHost`) or the defender. */
export function challengeOutcome({ isVictory, isHost }: ArenaChallengeHistoryVO): eArenaType {
  const { attackVictory, attackFail, defenseVictory, defenseFail } = eArenaType;
  if (isHost) return isVictory ? attackVictory : attackFail;
  return isVictory ? defenseVictory : defenseFail;
}
