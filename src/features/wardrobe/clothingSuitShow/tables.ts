import { table } from '#data/ref/table';

/** Themes of the suit show. They take turns: when one ends, the next one begins. */
export const clothingSuitShowRef = table('ClothingSuitShowRef', 'clothingSuitShowRefId', {
  clothingSuitShowRefId: 'int',
  /** Ids of the suit types that fit the theme, joined by "_". */
  suitTypeRefId: 'str',
  /** Income per minute without bonuses: a currency and its amount. Further currencies are ignored. */
  showReward: 'reward',
  tabPic: 'str@getSuitShowTheme',
});

/** Display stands (seats) of the suit show, each for one suit. All themes have the same stands. */
export const clothingSuitShowSeatRef = table('ClothingSuitShowSeatRef', 'clothingSuitShowSeatRefId', {
  clothingSuitShowSeatRefId: 'int',
  /** `SeatType`: whether the stand is for suits that fit the theme, or for any suit. */
  type: 'int',
  name: 'text',
});

/** Settings of the suit show, in a single row. */
export const clothingSuitShowConfigRef = table('ClothingSuitShowConfigRef', 'refId', {
  refId: 'int',
  /** Duration of a theme in days. */
  cycleDay: 'int',
});
