import { table } from '#data/ref/table';

/** Small pictures that are typed as "#12#". */
export const chatFaceRef = table('ChatFaceRef', 'refId', {
  refId: 'int',
  faceinstead: 'str',
  faceIcon: 'str@getFacePath',
  faceHead: 'str@getFaceHeadPath',
});

/** What the game itself says, by the kind of its link, or by the number of a piece of news. */
export const gameServerMsgRef = table('GameServerMsgRef', 'refId', { refId: 'int', msg: 'text' });
