import type { Feature } from '#platform/Feature';

const indexes = import.meta.glob<Record<string, Feature>>('../features/*/*/index.ts', { eager: true });

/** All features of the game, each exported by the `index.ts` of its folder. Loaded while the login window is open. */
export const features: readonly Feature[] = Object.values(indexes).flatMap((index) => Object.values(index));
