import type { ArenaPartitionRef } from '../ArenaRules';

export const galleryIcon = ({ refId }: ArenaPartitionRef): string => `ui/arena/arena_icon_lotus_0${refId - 1}.png`;
