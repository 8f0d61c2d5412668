/** Outfits for points. */
export const pointEvents = {
  outfitPoints: '月华',
};
