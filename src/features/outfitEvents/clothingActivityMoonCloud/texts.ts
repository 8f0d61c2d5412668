/** Texts of the outfit events with points. */
export const pointEvents = {
  outfitPoints: '月华',
  enoughPoints: '{0}已经攒够啦',
};
