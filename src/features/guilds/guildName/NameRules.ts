/** The tabs of its tasks, by their type. */
export const eNameTask = { deeds: 1, names: 2 } as const;

/** What a player calls herself beside the affix of her guild; nothing while she doesn't carry it. */
export const ownPart = (nickname: string, affix: string): string =>
  affix && nickname.includes(affix) ? nickname.replace(affix, () => '') : '';
