import { refs } from '#data/ref/refs';
import { wxRewardRef } from './tables';

export const WxRewardRefMgr = refs(wxRewardRef, { id: 'getWxRewardRefById' });
