/** Texts for packs that unlock a god. */
export const godBuy = {
  godHasCome: '{0}已经请到花神庙了，去给她上炷香吧',
};
