/** Any one of them, each as likely as the others. */
export const pickRandom = <T>(list: readonly T[], random = Math.random): T | undefined =>
  list[Math.floor(random() * list.length)];
