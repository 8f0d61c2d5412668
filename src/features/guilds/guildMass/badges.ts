import { ServerBadge } from '#data/redpoint/ServerBadge';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { CmdRedPointType } from '#protocol/net';

/** Badge (red dot) for claimable rewards of guild tasks. The server shows and hides it. */
export const guildMassCtrl = new ServerBadge(eOpenRefId.guildMass, CmdRedPointType.DyGuildTask);
