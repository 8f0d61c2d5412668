/** Who works in a factory, or goes on a raid. */
export const TEAM_SIZE = 5;
/** What each raid costs a production that is ended early, in percent. */
const EARLY_LOSS = 5;

/** What is left of a production after raids that cost `loss` ten-thousandths each. */
export const outputAfter = (resources: number, raids: number, loss: number): number =>
  Math.floor((resources * Math.max(0, 10_000 - loss * raids)) / 10_000);

/** What a production brings that ends after so many seconds. */
export const earlyOutput = (
  { resources, time }: { readonly resources: number; readonly time: number },
  raids: number,
  elapsed: number,
): number => (resources * Math.max(0, 100 - EARLY_LOSS * raids) * Math.min(time, Math.max(0, elapsed))) / (100 * time);

/** Half of a production's share is nothing that a bag could hold: who shows it cuts it off. */
export const spoilsOf = (resources: number, share: number): number => (resources * share) / 10_000;

/** The row for a strength, in ten-thousandths of one's own. On a border the harder one counts. */
export const tierOf = <R extends { readonly powerRange: string }>(tiers: readonly R[], ratio: number): R | undefined =>
  tiers.findLast(({ powerRange }) => {
    const [low = 0, high = 0] = powerRange.split('_').map(Number);
    return low <= ratio && ratio <= high;
  }) ?? tiers[0];

/** What a team is worth beside others: its five strongest. */
export const strengthOf = (powers: readonly number[]): number =>
  [...powers]
    .sort((a, b) => b - a)
    .slice(0, TEAM_SIZE)
    .reduce((sum, power) => sum + power, 0);

/** A list of places: the first of those who are given, the highest id in front, then a 0 for each that is free. */
export const teamOf = (partners: readonly number[] = [], size = TEAM_SIZE): number[] =>
  Array.from({ length: size }, (_, place) => partners[place] ?? 0).sort((a, b) => b - a);

export const isWhole = (team: readonly number[]): boolean => team.every((id) => id > 0);
