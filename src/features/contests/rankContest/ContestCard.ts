import type { Node } from '#engine/Node';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { RankEntry } from '#kit/cell/RankRow';

/** Card in the list of contests, for a contest on the player's server or a cross-server contest. */
export interface ContestCard {
  readonly activity: DynamicActivityVO;
  readonly name: string;
  /** Name of the banner picture. */
  readonly picture: string;
  /** Label of the score, such as "times recruited". */
  readonly title: string;
  readonly leader?: RankEntry | undefined;
  /** Formatted rank and score of the player, or of the player's guild. Undefined until loaded. */
  readonly own?: { readonly place: string; readonly score: string } | undefined;
  /** Path of the card's badge (red dot). */
  readonly badge: string;
  /** Opens the contest's view. `card` is the tapped node. */
  open(card: Node): void;
}
