import type { Feature } from '#platform/Feature';

const indexes = import.meta.glob<Record<string, Feature>>('../features/*/*/index.ts', { eager: true });

/** Every feature of the game: the index of its folder exports it. They load while the login window stands. */
export const features: readonly Feature[] = Object.values(indexes).flatMap((index) => Object.values(index));
