/** Texts of the outfit events with points. */
export const pointEventsTexts = {
  outfitPoints: '月华',
  enoughPoints: '{0}已经攒够啦',
};
