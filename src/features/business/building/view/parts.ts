import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';

/** Sound when a shop is bought or levelled up. */
export const SHOP_UPGRADE_SOUND = '29kuojianchenggong';

/** Formats money per minute, such as "2310/分钟". */
export const formatIncome = (profit: number): string => `${MathUtil.brief(profit)}/${Language.p159}`;
