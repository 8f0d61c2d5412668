import type { ArenaPartitionRef } from '../ArenaRules';

/** The sign of a gallery. */
export const lotusOf = ({ refId }: ArenaPartitionRef): string => `ui/arena/arena_icon_lotus_0${refId - 1}.png`;
