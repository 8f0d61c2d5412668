import { table } from '#data/ref/table';

/** Those whom the player may come to love. Each looks after one of the four cities. */
export const soulmateRef = table('SoulmateRef', 'refId', {
  refId: 'int',
  name: 'text',
  clothingRefId: 'int>SoulmateClothingRef',
  circleHead: 'int@getPaintingHeadBase@getPaintingLargeBase',
});

/** What they wear. `faceDirection`: 1 when the drawing looks to the left. */
export const soulmateClothingRef = table('SoulmateClothingRef', 'refId', {
  refId: 'int@getPaintingHeadBase',
  soulmateRefId: 'int>SoulmateRef',
  faceDirection: 'int',
});
