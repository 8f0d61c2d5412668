import { table } from '#data/ref/table';

/** Soulmates. Each of them looks after one of the four cities. */
export const soulmateRef = table('SoulmateRef', 'refId', {
  refId: 'int',
  name: 'text',
  clothingRefId: 'int>SoulmateClothingRef',
  circleHead: 'int@getPaintingHeadBase@getPaintingLargeBase',
});

/** Clothes of soulmates. `faceDirection` is 1 if the drawing faces left. */
export const soulmateClothingRef = table('SoulmateClothingRef', 'refId', {
  refId: 'int@getPaintingHeadBase',
  soulmateRefId: 'int>SoulmateRef',
  faceDirection: 'int',
});
