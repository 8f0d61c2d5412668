/** Returns a random element, or undefined if the list is empty. */
export const pickRandom = <T>(list: readonly T[], random = Math.random): T | undefined =>
  list[Math.floor(random() * list.length)];
