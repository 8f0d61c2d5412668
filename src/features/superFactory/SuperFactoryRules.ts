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

// A team is a list of places: partners' ids, the highest first, then 0 or less for each place that is free.

const inOrder = (team: readonly number[]): number[] => [...team].sort((a, b) => b - a);

/** The first of those who are given, in order, and free places for the rest. */
export const teamOf = (partners: readonly number[] = [], size = TEAM_SIZE): number[] => {
  const members = partners.slice(0, size);
  return inOrder([...members, ...Array.from({ length: size - members.length }, (_, i) => 0 - i)]);
};

export const isWhole = (team: readonly number[]): boolean => team.every((id) => id > 0);

/** Somebody leaves the team, or takes its first free place. Without one it stays as it is. */
export function switchMember(team: readonly number[], id: number): number[] {
  const leaves = team.includes(id);
  const place = leaves ? team.indexOf(id) : team.findIndex((one) => one <= 0);
  return place < 0 ? [...team] : inOrder([...team.toSpliced(place, 1), leaves ? -1 : id]);
}
