import { table } from '#data/ref/table';

/** Themes of the suit show, which rotate. */
export const clothingSuitShowRef = table('ClothingSuitShowRef', 'clothingSuitShowRefId', {
  clothingSuitShowRefId: 'int',
  /** Types of suits that fit the theme, joined by "_". */
  suitTypeRefId: 'str',
  /** Income per minute without any bonus. Only the first entry counts. */
  showReward: 'reward',
  tabPic: 'str@getSuitShowTheme',
});

/** Seats, the same for each theme. */
export const clothingSuitShowSeatRef = table('ClothingSuitShowSeatRef', 'clothingSuitShowSeatRefId', {
  clothingSuitShowSeatRefId: 'int',
  /** A `SeatType`. */
  type: 'int',
  name: 'text',
});

/** Settings of the suit show, in a single row. */
export const clothingSuitShowConfigRef = table('ClothingSuitShowConfigRef', 'refId', {
  refId: 'int',
  /** Duration of a theme in days. */
  cycleDay: 'int',
});
