/** Texts for packs that unlock a god. */
export const godBuyTexts = {
  godHasCome: '{0}已经请到花神庙了，去给她上炷香吧',
};
