import { catFood } from '../catFood';
import { flowerTable, vaseOfRoses } from '../inside/flowers';
import { catBell, emptyCatCushion, luckyCat, pawBubble } from '../luckyCats';
import type { PictureRule } from './request';

/** Pictures of the cats and flowers in the shops. */
export const catAndFlowerPictureRules: readonly PictureRule[] = [
  [/luckyCat\/cat\d$/, ({ number }) => luckyCat(number)],
  [/luckyCat\/cushion\d$/, ({ number }) => emptyCatCushion(number)],
  [/luckyCat\/wish$/, pawBubble],
  [/\/catFood-\d$/, ({ number }) => catFood(number)],
  [/^ui\/industry\/zcm_02_1$/, catBell],
  [/industryDecorate\/flower_01$/, vaseOfRoses],
  [/industry\/flowerTable$/, flowerTable],
];
