/** Guild task types. `deeds` counts members' actions, `names` counts names that contain the guild's affix. */
export const eAffixTaskType = { deeds: 1, names: 2 } as const;

/** Player's name without the affix (the guild's common word). Empty if the name doesn't contain the affix. */
export const nameWithoutAffix = (nickname: string, affix: string): string =>
  affix && nickname.includes(affix) ? nickname.replace(affix, () => '') : '';
