/** Number of partners who work in a factory or go on a raid. */
export const FACTORY_TEAM_SIZE = 5;
/** Percentage of the output that each raid costs if the player ends the production early. */
const EARLY_LOSS = 5;

/** Output of a finished production. Each raid reduces the output by `loss` ten-thousandths. */
export const outputAfterRaids = (resources: number, raids: number, loss: number): number =>
  Math.floor((resources * Math.max(0, 10_000 - loss * raids)) / 10_000);

/** Output of a production that the player ends early, after `elapsed` seconds. Not rounded. */
export const earlyProductionOutput = (
  { resources, time }: { readonly resources: number; readonly time: number },
  raids: number,
  elapsed: number,
): number => (resources * Math.max(0, 100 - EARLY_LOSS * raids) * Math.min(time, Math.max(0, elapsed))) / (100 * time);

/** Number of goods that a raid wins. `share` is in ten-thousandths. Callers must round the result down. */
export const raidYield = (resources: number, share: number): number => (resources * share) / 10_000;

/** Finds a raid's difficulty tier. `ratio`: the target's power in ten-thousandths of the player's power. */
export const findRaidTier = <R extends { readonly powerRange: string }>(
  tiers: readonly R[],
  ratio: number,
): R | undefined =>
  tiers.findLast(({ powerRange }) => {
    const [low = 0, high = 0] = powerRange.split('_').map(Number);
    return low <= ratio && ratio <= high;
  }) ?? tiers[0];

/** Total power of the five strongest partners, for comparing players. */
export const topTeamPower = (powers: readonly number[]): number =>
  [...powers]
    .sort((a, b) => b - a)
    .slice(0, FACTORY_TEAM_SIZE)
    .reduce((sum, power) => sum + power, 0);

/** Takes the first `size` partner ids, sorts them in descending order, and adds a 0 for each free position. */
export const padTeam = (partners: readonly number[] = [], size = FACTORY_TEAM_SIZE): number[] =>
  Array.from({ length: size }, (_, place) => partners[place] ?? 0).sort((a, b) => b - a);

/** Whether all positions of a team are taken. A free position contains the id 0. */
export const isTeamFull = (team: readonly number[]): boolean => team.every((id) => id > 0);
