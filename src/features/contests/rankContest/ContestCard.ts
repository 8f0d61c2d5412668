import type { Node } from '#engine/Node';
import type { DynamicActivityVO } from '#features/activities/activity/DynamicActivityVO';
import type { Ranked } from '#kit/cell/RankRow';

/** A contest as the list of contests shows it, at home or between servers. */
export interface ContestCard {
  readonly activity: DynamicActivityVO;
  readonly name: string;
  /** Its banner. */
  readonly picture: string;
  /** What the score is called. */
  readonly title: string;
  readonly leader?: Ranked | undefined;
  /** How she stands, or her guild, as it is written; nothing until that is known. */
  readonly own?: { readonly place: string; readonly score: string } | undefined;
  /** The path of its badge. */
  readonly badge: string;
  /** With the card that was tapped. */
  open(card: Node): void;
}
