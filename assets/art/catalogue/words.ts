import { type IconName, thingIconNames } from '../icons';
import { choose } from './request';

/** Icons by words that occur in file names, in English or transcribed Chinese. */
const meanings: readonly (readonly [RegExp, IconName])[] = [
  [/money|coin|dollar|qian|jinbi/i, 'money'],
  [/diamond|zuan|recharge|chongzhi/i, 'diamond'],
  [/gold|jin\b|ingot/i, 'ingot'],
  [/bag|beibao/i, 'bag'],
  [/task|renwu|rask|\brw_/i, 'task'],
  [/mail|youjian/i, 'mail'],
  [/friend|haoyou/i, 'friend'],
  [/chat|liaotian|shijie|\blt_/i, 'chat'],
  [/gift|libao|fuli|reward|welfare/i, 'gift'],
  [/vip/i, 'vip'],
  [/rank|paihang|phb/i, 'trophy'],
  [/arena|fight|pk/i, 'duel'],
  [/guild|shanghui|commerce/i, 'guild'],
  [/pet/i, 'pet'],
  [/vehicle|chm|car/i, 'carriage'],
  [/dress|cloth|suit|fashion|fsz/i, 'dress'],
  [/flower|bloom/i, 'flower'],
  [/farm|plant/i, 'sprout'],
  [/red_?packet|hongbao|\bhb_/i, 'redPacket'],
  [/spring|firework/i, 'firework'],
  [/observatory|gxl|telescope|zodiac/i, 'telescope'],
  [/silk_?road|ship|boat/i, 'ship'],
  [/invest/i, 'chart'],
  [/story|plot|mainline|thread/i, 'story'],
  [/wish|tree/i, 'tree'],
  [/shop|shangdian|stall|buy/i, 'shop'],
  [/music|sound/i, 'music'],
  [/calendar|sign|month|qd_/i, 'calendar'],
  [/time|speed|automatic/i, 'clock'],
  [/heart|love|soul/i, 'heart'],
  [/skill|book/i, 'book'],
  [/camera|share/i, 'camera'],
  [/feast|food/i, 'cake'],
  [/map|city/i, 'map'],
  [/temple/i, 'temple'],
];
/** Icon that suits the words in a name. Unknown names get any icon, but always the same one. */
export const guessIcon = (text: string): IconName =>
  meanings.find(([pattern]) => pattern.test(text))?.[1] ?? choose(thingIconNames, text);
