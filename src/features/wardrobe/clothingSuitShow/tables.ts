import { table } from '#data/ref/table';

/** The themes, which take turns. */
export const clothingSuitShowRef = table('ClothingSuitShowRef', 'clothingSuitShowRefId', {
  clothingSuitShowRefId: 'int',
  /** The types of suits that it is about, joined by "_". */
  suitTypeRefId: 'str',
  /** What it earns each minute; only the first entry counts. */
  showReward: 'reward',
  tabPic: 'str@getSuitShowTheme',
});

/** Every theme has the same seats. */
export const clothingSuitShowSeatRef = table('ClothingSuitShowSeatRef', 'clothingSuitShowSeatRefId', {
  clothingSuitShowSeatRefId: 'int',
  /** As `SeatType` names it. */
  type: 'int',
  name: 'text',
});

/** A single row. */
export const clothingSuitShowConfigRef = table('ClothingSuitShowConfigRef', 'refId', {
  refId: 'int',
  /** How many days a theme lasts. */
  cycleDay: 'int',
});
