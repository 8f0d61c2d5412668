import { refs } from '#data/ref/refs';
import { chatFaceRef, gameServerMsgRef } from './tables';

export const ChatFaceRefMgr = refs(chatFaceRef, { id: 'getChatFaceRefById', all: 'getAllRefs' });
export const GameServerMsgRefMgr = refs(gameServerMsgRef, { id: 'getGameServerMsgRefById', all: 'getRefs' });
