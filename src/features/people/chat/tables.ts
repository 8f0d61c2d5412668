import { table } from '#data/ref/table';

/** Chat faces: small pictures that players type as codes such as "#12#". */
export const chatFaceRef = table('ChatFaceRef', 'refId', {
  refId: 'int',
  faceinstead: 'str',
  faceIcon: 'str@getFacePath',
  faceHead: 'str@getFaceHeadPath',
});

/** Templates of messages composed by the game. The ids are values of `eGameServerMsgRefId` and `eNews`. */
export const gameServerMsgRef = table('GameServerMsgRef', 'refId', { refId: 'int', msg: 'text' });
