/** A god who comes with a pack. */
export const godBuy = {
  godHasCome: '{0}已经请到花神庙了，去给她上炷香吧',
};
