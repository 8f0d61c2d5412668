import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';

/** Heard when a shop opens or grows. */
export const GROWN = '29kuojianchenggong';

/** Money a minute, as it is written everywhere. */
export const speedText = (profit: number): string => `${MathUtil.brief(profit)}/${Language.p159}`;
