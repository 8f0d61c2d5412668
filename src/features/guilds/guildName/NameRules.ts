/**
 * Types of guild tasks, each listed in its own tab. `deeds` counts actions of the members. `names` counts members with
 * the guild's affix in their names.
 */
export const eAffixTaskType = { deeds: 1, names: 2 } as const;

/**
 * Removes the guild's affix (a common word) from a player's name. Returns an empty text if the name doesn't contain the
 * affix.
 */
export const nameWithoutAffix = (nickname: string, affix: string): string =>
  affix && nickname.includes(affix) ? nickname.replace(affix, () => '') : '';
