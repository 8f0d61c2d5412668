import { CmdCode } from '#protocol/codes';
import type { Handlers } from '../handlers';
import { badgesOf } from '../kit/redPoints';

export const handlers: Handlers = {
  [CmdCode.RedPointList]: (player) => ({ infos: badgesOf(player) }),
};
