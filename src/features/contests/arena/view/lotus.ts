import type { ArenaPartitionRef } from '../ArenaRules';

export const lotusOf = ({ refId }: ArenaPartitionRef): string => `ui/arena/arena_icon_lotus_0${refId - 1}.png`;
