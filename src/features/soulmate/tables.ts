import { table } from '#data/ref/table';

/** Those whom the player may come to love. Each looks after one of the four cities. */
export const soulmateRef = table('SoulmateRef', { refId: 'int', name: 'text', clothingRefId: 'int' }, 'refId');
