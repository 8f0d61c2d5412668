/** Types of the activity's tasks, one for each tab: actions of the members, and number of members who use the affix. */
export const eAffixTask = { deeds: 1, names: 2 } as const;

/** Removes the guild's affix from a player's name. Returns an empty text if the name doesn't contain the affix. */
export const nameWithoutAffix = (nickname: string, affix: string): string =>
  affix && nickname.includes(affix) ? nickname.replace(affix, () => '') : '';
