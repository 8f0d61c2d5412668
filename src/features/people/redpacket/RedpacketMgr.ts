import { refs } from '#data/ref/refs';
import { redPacketRef } from './tables';

export const RedpacketMgr = refs(redPacketRef, { id: 'getRedPacketRefById' });
